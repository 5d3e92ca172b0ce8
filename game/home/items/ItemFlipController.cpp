/*
 * Mirrors an item by setting its x scale to -1 and tells the placements and listeners about it.
 * The button, the automatic mode and a restored record all end in FlipObject(Orientation), which
 * alone changes the orientation after loading. Automatic items compare their x with the scene
 * centre at start and on each frame of a drag.
 */
#include "game/home/items/ItemFlipController.h"

#include "game/core/TransformExtensions.h"
#include "game/home/editor/ItemActionUndoController.h"
#include "game/items/AutoSerializerItems.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/widgets/WorldCenterPosition.h"

#include <algorithm>
#include <utility>

using engine::Ref;

namespace VidorudIvode::HomeCustomization {

void ItemFlipController::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("orientation", orientation);
    f("flipType", flipType);
    f("placements", placements);
    f("customFlipTransforms", customFlipTransforms);
    f("isFlipDisabled", isFlipDisabled);
    f("OnFlip", OnFlip);
}

void ItemFlipController::Validate()
{
    DragActionBase::Validate();
    // The placements are collected afresh each time, while container parents are only appended if
    // absent, so entries made by hand survive and repeated validation adds no duplicates.
    placements = AutoSerializerItems::GetAllComponents<PlacementBase>(selfItem->GetObject());
    for (const Ref<ItemsContainer>& container :
         AutoSerializerItems::GetAllComponents<ItemsContainer>(selfItem->GetObject()))
        if (const Ref parent(container->GetItemsParent());
            parent && std::ranges::count(customFlipTransforms, parent) == 0)
            customFlipTransforms.push_back(parent);
}

void ItemFlipController::Created()
{
    DragActionBase::Created();
    SetFrames(false);
    // A template may already be flipped. Only the scale is applied here, since the orientation has
    // not changed and nobody needs telling.
    if (IsFlipped())
        ApplyScale();
}

void ItemFlipController::FlipObject(bool fromFlipButton)
{
    SetToDefaultOrientation(IsFlipped());
    if (ItemActionUndoController* undo = ItemActionUndoController::Instance(); undo && fromFlipButton)
        undo->RecordItemRotation(*selfItem);
}

void ItemFlipController::FlipObject(Orientation to)
{
    // The scale is set even when nothing changes, but placements and listeners hear only of a real
    // change; otherwise a repeated call would move the items to the wrong side.
    const bool changes = std::exchange(orientation, to) != to;
    ApplyScale();
    if (!changes)
        return;
    for (const Ref<PlacementBase>& placement : placements) // moves their items to the other side on every call
        if (placement)
            placement->FlipOrientation(IsFlipped());
    OnFlip(IsFlipped());
}

void ItemFlipController::ApplyScale()
{
    const engine::Vec3 scale{IsFlipped() ? -1.0f : 1.0f, 1, 1};
    TransformExtensions::SetScale(selfItem->GetTransform(), scale);
    for (const Ref<engine::Object>& part : customFlipTransforms)
        if (part)
            TransformExtensions::SetScale(part->GetTransform(), scale);
}

void ItemFlipController::HandleAutomaticFlip()
{
    if (flipType != FlipType::Automatic)
        return;
    const WorldCenterPosition* marker = WorldCenterPosition::Instance();
    // With the centre at x 1, an unflipped item at x 3 is off by 2 and gets flipped; back at x 0
    // it is off by -1 and gets flipped again. Exactly on the centre it stays as it is.
    const float offCentre = selfItem->GetTransform().Position().x - (marker ? marker->GetWorldCenterPosition().x : 0);
    if (offCentre != 0 && (offCentre > 0) != IsFlipped())
        FlipObject(false);
}

void ItemFlipController::Restore(const FlipData& record) { SetToDefaultOrientation(!record.isFlipped); }

FlipData ItemFlipController::State() const { return {IsFlipped()}; }

} // namespace VidorudIvode::HomeCustomization
