/*
 * Takes a picture on a tap and prints it as a new item. OnClick marks the camera busy, plays the
 * sounds and shows the light, then prints at once or after the flash. PrintPicture gets the name
 * of a stored photo, spawns the print and ends the busy state. The live view stands still during
 * all this, because the busy flag is the one that blocks its refresh.
 */
#include "game/photos/CameraController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/photos/CapturePhotoSettingsSO.h"
#include "game/photos/ClickViewPhoto.h"
#include "game/photos/PhotoManager.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

void CameraController::Fields(engine::FieldVisitor& f)
{
    CameraBase::Fields(f);
    f("clickHandler", clickHandler);
    f("polaroidPrefab", polaroidPrefab);
    f("spawnOriginInfo", spawnOriginInfo);
    f("spawnTargetInfo", spawnTargetInfo);
    f("hasFlash", hasFlash);
    f("flashObject", flashObject);
    f("flashDuration", flashDuration);
    f("hasOnLight", hasOnLight);
    f("onLight", onLight);
    f("startAudioClips", startAudioClips);
}

void CameraController::Started()
{
    // Only one source of taps is used: with a handler set, the parent item's OnClick is left
    // alone.
    if (clickHandler)
        clickHandler->OnClick.Add(this, &CameraController::OnClick);
    else if (auto* item = GetInParents<ItemDraggable>())
        item->OnClick.Add(this, &CameraController::OnClick);
    SetShown(flashObject, false);
    SetShown(onLight, false);
}

void CameraController::OnClick()
{
    // Sets the flag and reads its old value in one step, so a tap during the flash finds true and
    // is ignored.
    if (std::exchange(BlockDisplayUpdate, true))
        return;
    for (const SoundSystem::AudioClipName clip : startAudioClips)
        SoundSystem::PlayAt(clip, *this);
    if (hasOnLight)
        SetShown(onLight, true);
    if (!hasFlash) {
        PrintPicture();
        return;
    }
    SetShown(flashObject, true);
    engine::Tween::Call(*this, flashDuration, [this] {
        SetShown(flashObject, false);
        PrintPicture();
    });
}

void CameraController::PrintPicture()
{
    // Without a photo nothing is printed, but the light and the busy flag are still reset below,
    // or the camera would ignore each later tap.
    if (const auto photoName = GetPicture()) {
        const engine::Vec3 here = GetTransform().Position();
        const engine::Vec3 origin = spawnOriginInfo.GetPos(here);
        ClickViewPhoto::Print(*polaroidPrefab, origin, spawnTargetInfo.GetPos(here), *photoName);
    }
    if (hasOnLight)
        SetShown(onLight, false);
    BlockDisplayUpdate = false;
}

std::optional<std::string> CameraController::GetPicture()
{
    PhotoManager* photos = PhotoManager::Instance();
    if (!photos)
        return std::nullopt;
    SetSelfVisualState(false);
    auto photoName = photos->TakeNextPhoto(*captureCamera, *photoSettingsSO, *photoFileInfo);
    SetSelfVisualState(true);
    return photoName;
}

} // namespace VidorudIvode
