/*
 * Takes a released item from its drag position to rest on the placement, and supplies the geometry
 * for that. StartAction prepares the item, puts it into the container, records the flight in
 * activePlacements and starts the coroutine; FinishPlacement closes the record and raises the
 * landing events, while StopAction breaks the flight off. Containers and event handlers can stop
 * or restart a flight in the middle of these methods, so records are looked up again after such
 * calls, and their Number tells an old flight from a new one.
 */
#include "game/placement/PlacementBase.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/actions/ActionOnPlaceDropAvatar.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/OrderController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/placement/PlacementCurves.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/ActionCustomBase.h"
#include "game/placement/placements/SurfaceView.h"

#include <algorithm>
#include <cmath>

using engine::Ref;
using engine::Tween;
using engine::Vec2;

namespace VidorudIvode {

void PlacementBase::Fields(engine::FieldVisitor& f)
{
    // ModifyScale, CustomScale, temporaryDisableAvatarPlacement and the flight records are not
    // passed on here: they are state of the running game.
    ActionBase::Fields(f);
    f("ignoreCustomBase", ignoreCustomBase);
    f("useBounce", useBounce);
    f("placementRotation", placementRotation);
    f("limitItemCount", limitItemCount);
    f("maxCount", maxCount);
    f("allowAddAvatarOfType", allowAddAvatarOfType);
    f("blockNonAvatar", blockNonAvatar);
    f("blockPlacementIfAnyParentIsAvatar", blockPlacementIfAnyParentIsAvatar);
    f("limitsStacks", limitsStacks);
    f("blockByType", blockByType);
    f("blockTypes", blockTypes);
    f("allowOnlyByType", allowOnlyByType);
    f("allowTypes", allowTypes);
    f("allowOnlySpecificItems", allowOnlySpecificItems);
    f("allowedItemsMapper", allowedItemsMapper);
    f("blockSpecificItems", blockSpecificItems);
    f("blockedItemsMapper", blockedItemsMapper);
    f("placementReactionData", placementReactionData);
    f("useCustomPlaceCurve", useCustomPlaceCurve);
    f("customPlaceCurve", customPlaceCurve);
    f("useCustomPlaceBounce", useCustomPlaceBounce);
    f("customPlaceBounce", customPlaceBounce);
    f("disableActionRotateAnimation", disableActionRotateAnimation);
    f("objectContainer", objectContainer);
    f("BlockInteraction", BlockInteraction);
    f("OnPlacementCoroutineStart", OnPlacementCoroutineStart);
    f("OnItemPlaced", OnItemPlaced);
    f("OnPlacementAnimationCompleted", OnPlacementAnimationCompleted);
}

void PlacementBase::Validate()
{
    ActionBase::Validate();
    // May change the avatar state to sitting, which decides how SeatOffset works.
    placementReactionData.Validate();
}

Vec2 PlacementBase::GetMiddleOf(ItemBase&) const { return GetTransform().Position().XY(); }
ItemsContainer* PlacementBase::GetItemsContainer(ItemBase&) const { return objectContainer.Get(); }

Vec2 PlacementBase::GetRestingPlaceOf(ItemBase& person) const
{
    // The container and the person's SavableAvatar must exist; both are used unchecked.
    ItemsContainer& container = *GetItemsContainer(person);
    const Vec2 offset = SeatOffset(*person.Get<SavableAvatar>());
    // The seat offset is added in the parent's space, as in StartAction, and the sum is then
    // turned back into world coordinates. A container that does not change the parent leaves
    // everything in world coordinates.
    const Vec2 place = GetPlacementLocalPosition(container, GetPlacePos(person), person) + offset;
    const engine::Object* parent = container.ChangesParent() ? container.GetItemsParent() : nullptr;
    return parent ? parent->GetTransform().ToWorld(place).XY() : place;
}

Vec2 PlacementBase::GetPlacementLocalPosition(ItemsContainer& container, Vec2 target, ItemBase&) const
{
    const engine::Object* parent = container.ChangesParent() ? container.GetItemsParent() : nullptr;
    return parent ? parent->GetTransform().ToLocal(target).XY() : target;
}

PlacementReactionData& PlacementBase::GetPlacementReactionData(float fallDistance, bool)
{
    // Written into the one shared member, so the next call overwrites what an earlier caller still
    // refers to.
    placementReactionData.TargetPlacement = this;
    placementReactionData.FallDistance = fallDistance;
    return placementReactionData;
}

ActionBlockPlacements::BlockedPlacements PlacementBase::GetPlacementType() const
{
    return ActionBlockPlacements::BlockedPlacements::All;
}

float PlacementBase::GetItemWidth(const ItemBase& item) const
{
    // A custom base stands in for the full bounds, so an item can take up less or more room than
    // it shows. Without one the item must have a BoundsCollider.
    const auto* base = ignoreCustomBase ? nullptr : item.GetActionOfType<ActionCustomBase>();
    return base ? base->BoxCollider().GetWidth(false) : item.GetBoundsCollider()->GetWidth(false);
}

float PlacementBase::FitBetween(const ItemBase& item, float left, float right) const
{
    const float half = GetItemHalfWidth(item);
    // Also keeps the limits of the clamp in order, which std::clamp requires. Between 0 and 5, an
    // item of width 2 at x 0.3 goes to 1 and one at 4.8 goes to 4; an item of width 6 goes to 2.5.
    if (left + half >= right - half)
        return (left + right) / 2;
    return std::clamp(item.GetTransform().Position().x, left + half, right - half);
}

float PlacementBase::BesideOthers(ItemBase& item, Vec2 place, float left, float right) const
{
    SurfaceView view;
    if (const ItemsContainer* surface = GetItemsContainer(item)) {
        view.AddPeopleInFront(*surface, {left, right});
        view.AddNeighbours(*surface, item);
    }
    // Falls back to the wanted x when no spot in view is found.
    return view.FindInView(SurfaceView::At(item, place, GetItemWidth(item)), {left, right}, false).value_or(place.x);
}

Vec2 PlacementBase::RestingOffset(const ItemBase& item, const engine::Object* point)
{
    constexpr float kUnscaled = 0.01f;
    if (!point)
        return {};
    const Vec2 offset = point->GetTransform().Position().XY() - item.GetTransform().Position().XY();
    // A scale more than 0.01 away from normal counts as enlarged. With a clickScaleMult of 1.25, a
    // measured offset of 0.5 becomes 0.4, which is what it will be at normal size.
    const bool isEnlarged = Distance(item.GetTransform().LocalScale(), {1, 1, 1}) > kUnscaled;
    return isEnlarged ? offset / GlobalParams::Params().clickScaleMult : offset;
}

void PlacementBase::FlipOrientation(bool isFlipped)
{
    if (objectContainer)
        for (const Ref<ItemBase>& item : objectContainer->GetItems())
            if (item) {
                // Negated on each call, whatever isFlipped says: an item at 0.4 goes to -0.4, and
                // a second call with the same value brings it back. Call this when the orientation
                // really changes.
                TransformExtensions::SetLocalPositionX(item->GetTransform(), -item->GetTransform().LocalPosition().x);
                placementReactionData.TrySetAvatarDirection(*item);
            }
    TransformExtensions::SetScale(GetTransform(), {isFlipped ? -1.0f : 1.0f, 1, 1});
}

// From release to rest

void PlacementBase::StartAction(ItemBase& item)
{
    // CanInteractWith has refused whatever is not draggable, so the cast is not checked.
    ItemDraggable& draggable = *item.As<ItemDraggable>();
    if (auto* drops = item.GetActionOfType<ActionOnPlaceDropAvatar>(); drops && !As<ISelfInvokeAction>())
        drops->TryDropAvatar(*selfItem);
    if (auto* turning = item.GetActionOfType<ActionFullyRotate>())
        turning->SetRotation(placementRotation, !disableActionRotateAnimation, this);
    DragActionStylingItemUnfold::TrySetFolded(item);
    DropWhatIsNotAccepted(item);
    // Asked for after turning, folding and dropping, so that the place is worked out for the item
    // in the form in which it lands.
    Vec2 target = GetPlacePos(item);
    engine::Transform& transform = item.GetTransform();
    // The flight begins at the drag origin; the depth is kept.
    TransformExtensions::SetPosition(transform, {draggable.GetOriginPosition(), transform.Position().z});

    PlacementInfo info{.Item = draggable, .Container = GetItemsContainer(item)};
    if (info.Container) {
        info.Container->AddItemDuringPlacement(item, target);
        if (!info.Container->ContainsItem(item) || Find(item))
            return; // a handler has destroyed it, or started its next flight
        // The container was given the world position; from here on the target is in the space of
        // the item's future parent.
        target = GetPlacementLocalPosition(*info.Container, target, item);
    }
    // Sorted by the place itself, before the seat offset shifts a person away from it.
    item.GetOrderController()->SetCorrectOrder(target);
    if (const SavableAvatar* avatar = item.Get<SavableAvatar>())
        target += SeatOffset(*avatar);
    info.Target = target;
    info.Number = ++placementCount;
    // Recorded before the coroutine starts, because code that runs inside StartRoutine may already
    // look for the flight.
    activePlacements.push_back(info);
    item.ResetRotation();
    const engine::RoutineId flight = StartRoutine(PlaceToAvailablePosCoroutine(draggable, target));
    // Looked up afresh, since the flight may have ended by now. If flight 5 is over and a handler
    // has begun flight 6 of the same item, the routine of 5 must not be stored in the record of 6.
    if (PlacementInfo* active = Find(item); active && active->Number == info.Number)
        active->Flight = flight;
    // An item that has already left its container is not announced.
    if (!info.Container || info.Container->ContainsItem(item))
        OnPlacementCoroutineStart(item);
}

Vec2 PlacementBase::SeatOffset(const SavableAvatar& avatar) const
{
    const Vec2 offset = placementReactionData.GetOffsetForAvatar(avatar);
    const Vec2 local =
        placementReactionData.IsSeat() ? avatar.GetAvatarOffsetByHeight(offset, allowAddAvatarOfType) : offset;
    const engine::Object* parent = objectContainer ? objectContainer->GetItemsParent() : nullptr;
    // If the furniture is mirrored but the items' parent is not, the parent's transform does not
    // mirror the offset, so its x is negated by hand: (0.3, 0.1) becomes (-0.3, 0.1). If both are
    // mirrored, the transform does it.
    const bool isFlippedBack = parent && parent->GetTransform().WorldScale().x > 0 && // see TrySetAvatarDirection
                               selfItem->GetTransform().WorldScale().x < 0;
    return {isFlippedBack ? -local.x : local.x, local.y};
}

void PlacementBase::StopAction(ItemBase& item)
{
    // An item without a running flight is left untouched.
    PlacementInfo* active = Find(item);
    if (!active)
        return;
    Tween::Cancel(active->ScaleTweenId);
    Tween::Cancel(active->BounceTweenId);
    StopRoutine(active->Flight);
    active->Item->PlacementTargetPos.reset();
    // Must come last: active points into this vector and is invalid after the erase.
    std::erase_if(activePlacements, [&](const PlacementInfo& info) { return info.Item.Get() == &item; });
}

/// Any handler here may send the item on or destroy it. The rest is then skipped: the item's target and
/// curve already belong to its next flight.
void PlacementBase::FinishPlacement(ItemDraggable& item)
{
    const PlacementInfo* active = Find(item);
    if (!active)
        return;
    // A copy, because handlers can add or remove records and so invalidate the pointer.
    const PlacementInfo info = *active;
    const auto hasLeft = [&] { return info.Container && !info.Container->ContainsItem(item); };

    // Runs while the record still exists, so that a handler which stops the flight removes it and
    // the erase below finds nothing.
    if (info.Container)
        info.Container->FinishPlacementToContainer(item);
    // Erases by number, not by item: if the record of flight 7 has given way to flight 8, nothing
    // is erased, and 8 goes on undisturbed.
    const bool wasStopped =
        std::erase_if(activePlacements, [&](const PlacementInfo& other) { return other.Number == info.Number; }) == 0;
    if (wasStopped || hasLeft())
        return;

    item.NextPlacementCurveOverride = nullptr;
    item.PlacementTargetPos.reset();
    OnItemPlaced(item);
    // A handler of OnItemPlaced may have taken the item out of the container; then the second
    // event is not raised.
    if (!hasLeft())
        OnPlacementAnimationCompleted(item);
    // A record found now belongs to a new flight onto this same placement, whose interaction must
    // go on.
    if (!Find(item))
        item.StopActiveInteraction(*this);
}

PlacementBase::PlacementInfo* PlacementBase::Find(const ItemBase& item)
{
    // The result points into activePlacements and holds until a record is added or removed.
    const auto info =
        std::ranges::find_if(activePlacements, [&](const PlacementInfo& i) { return i.Item.Get() == &item; });
    return info == activePlacements.end() ? nullptr : &*info;
}

const PlacementBase::PlacementInfo* PlacementBase::Find(const ItemBase& item) const
{
    // The other overload changes nothing itself, so the cast just avoids a second copy of the
    // search.
    return const_cast<PlacementBase*>(this)->Find(item);
}

void PlacementBase::TryStopScaleTween(const ItemBase& item)
{
    // Cancels the scaling alone; the flight and the bounce go on.
    if (const PlacementInfo* active = Find(item))
        Tween::Cancel(active->ScaleTweenId);
}

} // namespace VidorudIvode
