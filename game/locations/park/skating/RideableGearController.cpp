/*
 * Joins an avatar to a piece of gear so that the two move and react as one. When an avatar is
 * placed, the gear's visual follows a bone of it, the bounds grow to cover it, and its touches and
 * the gear's clicks are passed across; removal undoes this step by step. The end of a drag has two
 * uses: occupied gear looks for a place that takes the rider alone, while empty gear remembers a
 * person beneath it and seats them once it has landed. Nearly all of it hangs on currentAvatar,
 * which the container's events set and clear.
 */
#include "game/locations/park/skating/RideableGearController.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/Skeleton.h"
#include "game/doors/DoorActions.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/actions/ActionOnPlaceDropAvatar.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/InputHandler.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/body/walking/CharacterWalkController.h"
#include "game/people/poses/ClickActionAnimationSelection.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/LettingGo.h"
#include "game/placement/MakingRoom.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSelf.h"
#include "game/placement/placements/PlacementSpecificSpot.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace VidorudIvode {

void RideableGearController::Fields(engine::FieldVisitor& f)
{
    f("itemBase", itemBase);
    f("overlapInteraction", overlapInteraction);
    f("boundsBoxCollider2D", boundsBoxCollider2D);
    f("actionFullyRotate", actionFullyRotate);
    f("boundsWithAvatarOffsetY", boundsWithAvatarOffsetY);
    f("boundsWithAvatarSizeY", boundsWithAvatarSizeY);
    f("defaultGearVisualOrientationRight", defaultGearVisualOrientationRight);
    f("gearOffset", gearOffset);
    f("customAnimationCycles", customAnimationCycles);
    f("placementBase", placementBase);
    f("dragController", dragController);
    f("boneFollower", boneFollower);
    f("gearVisualTransform", gearVisualTransform);
    f("allowedAvatarAge", allowedAvatarAge);
    f("OnAvatarPlaced", OnAvatarPlaced);
    f("OnAvatarRemoved", OnAvatarRemoved);
    f.Getter("IsAvatarAvailable", this, &RideableGearController::IsAvatarAvailable);
}

void RideableGearController::Validate()
{
    AutoSerializerItems::Fill(*this, itemBase, overlapInteraction, actionFullyRotate, dragController, boneFollower);
}

void RideableGearController::Created()
{
    // The container tells of the start of a placement and of a removal; the placement's own event
    // comes for an item that has been placed. Setup and teardown use the first two.
    ItemsContainer& container = *placementBase->GetItemsContainer();
    container.OnItemPlacementStart.Add(this, &RideableGearController::OnItemPlacementStart);
    container.OnItemRemoved.Add(this, &RideableGearController::OnItemRemoved);
    placementBase->OnItemPlaced.Add(this, &RideableGearController::OnItemLanded);
    dragController->OnDraggingStarted.Add(this, &RideableGearController::OnDragStarted);
    dragController->OnDraggingStopped.Add(this, &RideableGearController::OnDragStopped);
    if (itemBase->HasActionOfType<ActionBlockPlacementToHand>()) // else they take it in the hand
        AutoSerializerItems::FindInItem<PlacementSelf>(*this)->OnItemPlaced.Add(this,
                                                                                &RideableGearController::OnGearLanded);
    // OnItemRemoved restores these values. Height and y offset are enough, since SetBounds leaves
    // x alone.
    originalBoundsData = {boundsBoxCollider2D->Offset().y, boundsBoxCollider2D->Size().y};
}

bool RideableGearController::IsAvatarAvailable() const
{
    return currentAvatar && Share(currentAvatar->GetAvatarAgeCategory(), allowedAvatarAge);
}

AnimationController* RideableGearController::AvatarAnimationController() const
{
    return currentAvatar ? currentAvatar->GetAnimationController() : nullptr;
}

void RideableGearController::SetCustomWalkCycles()
{
    // The override is filed under its source and the drag controller. OnItemRemoved has to name
    // the same pair to take it away.
    if (currentAvatar)
        currentAvatar->GetCharacterWalkController()->SetCustomWalkCycles(
            WalkCycleOverrideSource::RideableGear, customAnimationCycles, dragController.Get(), false);
}

void RideableGearController::RefreshCustomIdleOverride()
{
    // The first walk clip of the first cycle serves as the idle animation. If either list is
    // empty, the idle animation is left alone.
    if (currentAvatar && !customAnimationCycles.empty() && !customAnimationCycles.front().walkAnimations.empty())
        AvatarAnimationController()->SetCustomIdleAnimation(customAnimationCycles.front().walkAnimations.front());
}

void RideableGearController::OnItemPlacementStart(ItemBase& item, bool)
{
    if (!item.IsAvatar())
        return;
    currentAvatar = item.Get<SavableAvatar>();
    if (!IsAvatarAvailable())
        return;

    SetCustomWalkCycles();
    item.Get<FlipOnDragController>()->SetOrientation(true);
    // The follower gets its skeleton before it is enabled and snapped, so that both act on this
    // rider's bones.
    boneFollower->skeleton = AvatarAnimationController()->GetSkeleton();
    boneFollower->SetEnabled(true);
    boneFollower->Snap();
    // Art that is drawn facing left gets an x scale of -1, to match the orientation just given to
    // the rider.
    gearVisualTransform->GetTransform().SetLocal(gearOffset, {},
                                                 {defaultGearVisualOrientationRight ? 1.0f : -1.0f, 1, 1});
    EnlargeBounds();
    FollowTouches(*currentAvatar, true);
    // The enlarged bounds are set again after each drag for as long as this rider stays.
    dragController->OnDraggingStopped.Add(this, &RideableGearController::EnlargeBounds);
    itemBase->OnClick.Add(this, &RideableGearController::ForwardClick);
    // Raised last, so that listeners find the rider, the follower and the bounds ready.
    OnAvatarPlaced(*this, *currentAvatar);
}

/// The placement plays nothing if its animation still counts as active, which would leave the drag clip showing.
void RideableGearController::OnItemLanded(ItemBase&)
{
    if (currentAvatar)
        AvatarAnimationController()->PlayIdleAnimation(false);
}

void RideableGearController::OnItemRemoved(ItemBase& item)
{
    if (!item.IsAvatar() || !currentAvatar)
        return;
    // The field is cleared before the rest is undone, so whatever that sets off sees empty gear.
    // The local reference still gives access to the rider.
    SavableAvatar& previous = *std::exchange(currentAvatar, nullptr);
    previous.GetCharacterWalkController()->UnsetCustomWalkCycles(WalkCycleOverrideSource::RideableGear,
                                                                 dragController.Get());
    boneFollower->SetEnabled(false);
    boneFollower->skeleton = nullptr;
    // The follower has moved and scaled its own transform, so switching it off is not enough: the
    // transform has to go back to its neutral values.
    boneFollower->GetTransform().SetLocal({}, {}, {1, 1, 1});
    gearVisualTransform->GetTransform().SetLocal({}, {}, {1, 1, 1});
    // Placement adds this subscription for each rider. Left in place, it would pile up with every
    // change of rider.
    dragController->OnDraggingStopped.Remove(this, &RideableGearController::EnlargeBounds);
    SetBounds(originalBoundsData);
    // The handlers were added to this rider's relays, so the old rider is passed here, as
    // currentAvatar is already null.
    FollowTouches(previous, false);
    itemBase->OnClick.Remove(this, &RideableGearController::ForwardClick);
    item.ResetRotation();
    OnAvatarRemoved(*this, previous);
}

void RideableGearController::OnDragStarted()
{
    constexpr float kDeck = 0.8f; // above its wheels
    // A person remembered by an earlier drag is forgotten, as that drag need not have ended in a
    // landing.
    nextRider = nullptr;
    // Where the finger holds the gear decides who comes along. With the gear at y 2, a grip below
    // 2.8 drops the rider and takes the gear alone; a higher one lifts both.
    if (currentAvatar && itemBase->GetInputHandler()->GetWorldPos().y < itemBase->GetTransform().Position().y + kDeck)
        itemBase->DropStackedItemsForContainers({placementBase->GetItemsContainer()});
}

void RideableGearController::OnDragStopped()
{
    // Only one of the two searches runs, depending on whether somebody is on the gear. The person
    // found is seated later, in OnGearLanded.
    nextRider = currentAvatar ? nullptr : FindPersonUnderGear();
    ActionBase* place = currentAvatar ? FindPlaceForRider() : nullptr;
    if (!place)
        return;
    // Taken before the drop, because the removal of the rider clears currentAvatar.
    ItemBase& rider = *currentAvatar->GetItemBase();
    // It lives to the end of the function and so spans both the drop and the action started below.
    const LettingGo byFinger(rider);
    itemBase->DropStackedItemsForContainers({placementBase->GetItemsContainer()});
    // For a placement the drop is all that is needed, and the gear lands by itself. Only a change
    // of scene has to be started here.
    if (!place->As<ActionLoadScene>())
        return;
    place->StartAction(rider); // a drop alone finds only placements
    // Left in the doorway, the gear would catch whoever comes next; in a hand, it would sometimes come along.
    InteractionsController& drop = *itemBase->GetInteractionsController();
    drop.StopActiveInteractions();
    drop.PlaceOnFloor(MakingRoom::Beside(place->GetTransform().Position().XY(), *placementBase, *itemBase, rider));
}

/// Null also over a skate ramp, which takes both.
ActionBase* RideableGearController::FindPlaceForRider() const
{
    auto& rider = *currentAvatar->Get<ItemDraggable>();
    const engine::Vec2 at = rider.GetTransform().Position().XY();
    const auto* drops = itemBase->GetActionOfType<ActionOnPlaceDropAvatar>();
    const auto takesRider = [&](const OverlapInteraction& overlap, ActionBase& action) {
        if (!action.CanInteractWith(rider))
            return false;
        // A specific spot with a seat under the rider is judged by its being free alone; the
        // eligibility test below is not asked.
        if (auto* spot = action.As<PlacementSpecificSpot>(); spot && spot->IsSeatUnder(rider, at, false))
            return !spot->IsOccupied();
        return (action.As<ActionLoadScene>() || action.As<PlacementBase>()) && overlap.IsEligible(rider, at, action);
    };
    // The search area is the rider's box, not the gear's enlarged one, since the place has to suit
    // the rider.
    const engine::Rect bounds = rider.GetBoundsCollider()->GetBoxCollider().Bounds();
    std::vector<engine::Collider*> colliders;
    engine::Physics::OverlapBox(colliders, bounds.Center(), bounds.Size(), 0, engine::Layers::Mask({"Overlap"}));
    for (const engine::Collider* collider : colliders) {
        const auto* overlap = collider->Get<OverlapInteraction>();
        // The gear's own overlap is left out, or it could offer the rider the seat they are
        // leaving. Overlaps of avatars, blocked ones and those of items on the drop action's
        // whitelist do not count either.
        if (!overlap || overlap == overlapInteraction.Get() || overlap->BlockInteraction ||
            overlap->SelfItem()->IsAvatar() || (drops && drops->IsWhitelisted(*overlap->SelfItem())))
            continue;
        // The first match wins, in the order of the query and then of the overlap's actions;
        // nothing ranks them by distance.
        for (const engine::Ref<ActionBase>& action : overlap->GetActions())
            if (action && takesRider(*overlap, *action))
                return action.Get();
    }
    return nullptr;
}

SavableAvatar* RideableGearController::FindPersonUnderGear() const
{
    const engine::Vec2 middle = itemBase->GetBoundsCollider()->GetCenterPos();
    for (const engine::Ref<SavableAvatar>& avatar : SavableItemLoader::LoadedAvatars()) {
        const auto* person = avatar && avatar->IsOn() ? avatar->Get<ItemDraggable>() : nullptr;
        // The middle of the gear must lie inside the person's box, so a mere touch at the edge is
        // not enough. People who are held, or inside a container, are passed over.
        if (person && !person->IsInsideContainer() && !person->IsDragging() &&
            person->GetBoundsCollider()->GetBoxCollider().Bounds().Contains(middle))
            return avatar.Get();
    }
    return nullptr;
}

void RideableGearController::OnGearLanded(ItemBase&)
{
    auto* person = nextRider ? nextRider->Get<ItemDraggable>() : nullptr;
    // Cleared before the interaction starts, so one drag seats a person at most once.
    nextRider = nullptr;
    // Time has passed since the release, so the person may have been picked up or put elsewhere;
    // the conditions are tested again.
    if (person && !person->IsInsideContainer() && !person->IsDragging() && placementBase->CanInteractWith(*person))
        person->StartInteractionFromOutside(*placementBase);
}

/// Up to the top of the rider's head: whoever lifts the rider lifts the gear as well.
void RideableGearController::EnlargeBounds()
{
    if (!currentAvatar)
        return; // they sat down as the drag ended
    constexpr float kToddlerHeight = 0.66f;
    // Whoever is not an adult gets the toddler factor. A configured height of 2 stays 2 for an
    // adult and becomes 1.32 for the others, and the offset shrinks in step.
    const bool isAdult = Share(currentAvatar->GetAvatarAgeCategory(), AvatarAgeCategory::Adult);
    const float height = isAdult ? 1 : kToddlerHeight;
    SetBounds({boundsWithAvatarOffsetY * height, boundsWithAvatarSizeY * height});
}

void RideableGearController::SetBounds(BoundsData bounds)
{
    const engine::Vec2 size{boundsBoxCollider2D->Size().x, bounds.sizeY};
    const engine::Vec2 offset{boundsBoxCollider2D->Offset().x, bounds.offsetY};
    boundsBoxCollider2D->SetSize(size);
    boundsBoxCollider2D->SetOffset(offset);
    // The rotate action keeps a size and offset for the horizontal position, which must change
    // along with the collider.
    if (actionFullyRotate)
        actionFullyRotate->SetHorizontalRotationSizeAndOffset(size, offset);
}

void RideableGearController::FollowTouches(SavableAvatar& rider, bool on)
{
    // Calls must come in pairs for the same rider: on when they are placed, off when they are
    // removed.
    for (const engine::Ref<ClickPointerEvents>& relay : rider.Get<ItemDraggable>()->GetClickPointerEvents())
        if (on) {
            relay->OnPointerDownActions.Add(this, &RideableGearController::OnRiderPressed);
            relay->OnPointerUpActions.Add(this, &RideableGearController::OnRiderReleased);
        } else {
            relay->OnPointerDownActions.Remove(this, &RideableGearController::OnRiderPressed);
            relay->OnPointerUpActions.Remove(this, &RideableGearController::OnRiderReleased);
        }
}

void RideableGearController::OnRiderPressed(const engine::PointerEvent& event)
{
    // The rider forgets the press before the finger goes to the gear, so that only the gear
    // answers it. Dragging by the rider thus drags the gear.
    currentAvatar->Get<ItemDraggable>()->ResetPointerDownParams();
    engine::Pointers::HandOver(event.finger, boundsBoxCollider2D->GetObject());
    itemBase->CallOnPointerDown(event);
}

/// Only after a tap on a worn piece, of which the press is told no sooner than the release.
void RideableGearController::OnRiderReleased(const engine::PointerEvent& event) { itemBase->CallOnPointerUp(event); }

void RideableGearController::ForwardClick()
{
    const auto* rider = currentAvatar ? currentAvatar->Get<ItemDraggable>() : nullptr;
    // A tap on the gear changes the rider's pose. Without a rider, or without such a click action,
    // nothing happens.
    if (auto* poses = rider ? rider->GetClickActionOfType<ClickActionAnimationSelection>() : nullptr)
        poses->HandleClick();
}

} // namespace VidorudIvode
