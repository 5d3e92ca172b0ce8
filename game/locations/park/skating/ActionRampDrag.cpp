/*
 * Keeps a list of riders that are being dragged along a ramp and moves each of them once a frame.
 * StartAction adds a ride and disables the item's dragging and interactions, LateUpdate steps the
 * rides, and StopAction ends one and lifts the disabling again. The list holds at most one ride
 * per item, and frame updates run only while it has entries.
 */
#include "game/locations/park/skating/ActionRampDrag.h"

#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "engine/time/SplineContainer.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemIDMapper.h"
#include "game/locations/park/skating/SkateRampUtility.h"
#include "game/people/SavableAvatar.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

void ActionRampDrag::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("dragRotationSmoothSpeed", dragRotationSmoothSpeed);
    f("splineContainer", splineContainer);
    f("allowedItemsMapper", allowedItemsMapper);
    f("dragBoundsCollider", dragBoundsCollider);
    f("interactionStartExtraCollider", interactionStartExtraCollider);
    f("defaultAnimationData", defaultAnimationData);
    f("dragAnimationRanges", dragAnimationRanges);
}

bool ActionRampDrag::IsRiding(const ItemBase& item) const
{
    return std::ranges::find(dragInstances, &item, &RampDragInteractionInstance::Item) != dragInstances.end();
}

bool ActionRampDrag::CanInteractWith(ItemBase& item) const
{
    const bool isAllowed = SkateRampUtility::AvatarHasInteractionStylingItem(item.Get<SavableAvatar>()) ||
                           (allowedItemsMapper && allowedItemsMapper->IsMatchingID(item));
    // StartAction disables the interactions of the item itself, so without the IsRiding exception
    // a ride under way would fail its own check.
    if (!isAllowed || (item.InteractionsDisabled() && !IsRiding(item)))
        return false;
    return !interactionStartExtraCollider ||
           interactionStartExtraCollider->Contains(item.GetTransform().Position().XY());
}

void ActionRampDrag::StartAction(ItemBase& item)
{
    // The dragged item may be the avatar or the gear that carries one. Gear without an avatar
    // starts no ride.
    SavableAvatar* rider =
        item.IsAvatar() ? item.Get<SavableAvatar>() : SkateRampUtility::HasAvatarOnItemBase(item, true);
    if (!rider || IsRiding(item))
        return;
    dragInstances.emplace_back().InitializeData(
        item, *rider, defaultAnimationData,
        {splineContainer, dragAnimationRanges, dragBoundsCollider, dragRotationSmoothSpeed});
    item.AddDisableState(ItemDisableType::DisableDragging, GetObject());
    item.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    SetFrames(true);
}

void ActionRampDrag::StopAction(ItemBase& item)
{
    if (const auto ride = std::ranges::find(dragInstances, &item, &RampDragInteractionInstance::Item);
        ride != dragInstances.end()) {
        // The ride leaves the list before ClearData runs, so whatever that sets off finds the item
        // no longer riding.
        RampDragInteractionInstance stopped = std::move(*ride);
        dragInstances.erase(ride);
        stopped.ClearData();
    }
    // This also runs if no ride was found; it lifts only what was added in the name of this
    // object.
    item.RemoveDisableState(GetObject());
}

void ActionRampDrag::LateUpdate()
{
    for (RampDragInteractionInstance& ride : dragInstances)
        ride.Update();
    SetFrames(!dragInstances.empty());
}

} // namespace VidorudIvode
