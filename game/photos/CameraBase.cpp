/*
 * Shows on a display what an item's own camera sees, refreshed by a routine. Each turn waits, then
 * captures a view with the camera moved inside the room and the item hidden, and puts the sprite
 * on the display. Derived cameras can use the same hiding, and they can set BlockDisplayUpdate to
 * hold the last picture.
 */
#include "game/photos/CameraBase.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/photos/CameraExtension.h"
#include "game/photos/CapturePhotoSettingsSO.h"
#include "game/photos/PhotoFileInfoSO.h"

namespace VidorudIvode {

void CameraBase::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("captureCamera", captureCamera);
    f("photoSettingsSO", photoSettingsSO);
    f("photoFileInfo", photoFileInfo);
    f("hasDisplay", hasDisplay);
    f("autoStartDisplayUpdate", autoStartDisplayUpdate);
    f("display", display);
    f("displayUpdateFrequency", displayUpdateFrequency);
    f.Shown("BlockDisplayUpdate", BlockDisplayUpdate);
}

void CameraBase::Validate()
{
    AutoSerializerItems::Require(selfItem, *this, "selfItem");
    AutoSerializerItems::Require(captureCamera, *this, "captureCamera");
    if (hasDisplay && !display)
        engine::LogError("{} has no display set", GetObject().Path());
}

void CameraBase::SwitchedOn()
{
    if (autoStartDisplayUpdate)
        StartDisplayCoroutine();
}

void CameraBase::StartDisplayCoroutine()
{
    // Ends a routine that is still running, or two of them would refresh the same display.
    StopDisplayCoroutine();
    displayCoroutine = StartRoutine(RefreshDisplay());
}

engine::Routine CameraBase::RefreshDisplay()
{
    // Without a display the routine ends at once, and it also ends when the display goes away. The
    // wait comes first, so at 0.2 seconds the first picture appears after 0.2 seconds, not
    // immediately.
    while (display) {
        co_await engine::Seconds(displayUpdateFrequency);
        if (!BlockDisplayUpdate)
            display->SetSprite(&GetCameraViewSprite());
    }
}

engine::Sprite& CameraBase::GetCameraViewSprite()
{
    SetSelfVisualState(false);
    // Lives until the function returns, so the camera is back in its place for the caller.
    const CameraInSceneBounds moved(*captureCamera, *photoSettingsSO);
    engine::Sprite& view = liveView.Capture(*captureCamera, *photoSettingsSO);
    SetSelfVisualState(true);
    return view;
}

void CameraBase::SetSelfVisualState(bool visible)
{
    const ItemSpriteRenderersOriginal* visuals =
        selfItem->As<ItemDraggable>() ? selfItem->GetItemSpriteRenderers() : nullptr;
    if (!visuals)
        return;
    for (const engine::Ref<engine::SpriteRenderer>& renderer : visuals->SpriteRenderers())
        if (renderer)
            renderer->SetEnabled(visible);
}

} // namespace VidorudIvode
