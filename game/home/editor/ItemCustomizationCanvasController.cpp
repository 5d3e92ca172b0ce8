/*
 * Keeps the flip button floating above a target item. Showing it places the canvas at once and
 * turns frames on, and LateUpdate then eases it after the item. Hiding stops the frames but
 * remembers the target, while a reset forgets it too.
 */
#include "game/home/editor/ItemCustomizationCanvasController.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/UiRect.h"
#include "game/core/TransformExtensions.h"
#include "game/home/items/ItemFlipController.h"
#include "game/items/ItemBase.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/floor/AreaBoundsManager.h"

#include <algorithm>

namespace VidorudIvode::HomeCustomization {

void ItemCustomizationCanvasController::Fields(engine::FieldVisitor& f)
{
    f("buttonsParent", buttonsParent);
    f("yOffset", yOffset);
    f("canvasLerpDuration", canvasLerpDuration);
    f("flipButtonRect", flipButtonRect);
    f.Method("OnFlipButtonClick", this, &ItemCustomizationCanvasController::OnFlipButtonClick);
}

void ItemCustomizationCanvasController::ShowItemCustomizationCanvas(ItemBase& item)
{
    // Set before TargetPosition is called, which reads it. The canvas is then placed directly, so
    // it does not glide over from the item shown before.
    targetItem = item;
    const auto* flip = item.GetActionOfType<ItemFlipController>();
    flipButtonRect->GetObject().SetActive(flip && !flip->IsFlipDisabled());
    buttonsParent->SetActive(true);
    TransformExtensions::SetPosition(GetTransform(), TargetPosition());
    SetFrames(true);
}

void ItemCustomizationCanvasController::HideCanvas()
{
    SetFrames(false);
    buttonsParent->SetActive(false);
}

void ItemCustomizationCanvasController::ResetCustomizationCanvas()
{
    HideCanvas();
    targetItem = nullptr;
}

void ItemCustomizationCanvasController::LateUpdate()
{
    // Hiding also turns frames off, so this runs once and not on each frame.
    if (!targetItem)
        return HideCanvas();
    // With 0.3 and a target 10 away, the canvas covers 3 in the first frame and 2.1 in the next.
    const engine::Vec3 next = Lerp(GetTransform().Position(), TargetPosition(), engine::Clamp01(canvasLerpDuration));
    TransformExtensions::SetPosition(GetTransform(), next);
}

/// The bounds box is fitted to the item's drawing, so its top is that of the highest sprite.
engine::Vec3 ItemCustomizationCanvasController::TargetPosition() const
{
    const auto corners = flipButtonRect->WorldCorners();
    const float buttonHeight = Distance(corners[0], corners[1]);
    const engine::Vec2 area = AreaBoundsManager::Instance()->AreaYBounds(); // top, bottom
    const float y = targetItem->GetBoundsCollider()->GetSidePosition(ColSide::Top, true) + yOffset;
    // Keeps the button inside the area. With top 10, bottom -10 and a button 2 high, an item top
    // at 9 asks for 10.5 and gets 8. In an area too low for both limits, the lower one wins.
    return {targetItem->GetTransform().Position().x,
            std::max(area.y + buttonHeight, std::min(y, area.x - buttonHeight))};
}

void ItemCustomizationCanvasController::OnFlipButtonClick()
{
    if (auto* flip = targetItem ? targetItem->GetActionOfType<ItemFlipController>() : nullptr)
        flip->FlipObject(true);
}

} // namespace VidorudIvode::HomeCustomization
