/*
 * Runs the ramp's rides: it listens to the edge and middle placements, keeps a pool of ride
 * instances and advances them each update. An arrival ends in StartRide, which takes a ride from
 * the pool, tells it which object to move and which avatar to animate, and switches frames on.
 * Update moves the rides along the spline and switches frames off once none is in use. Unless the
 * ramp loops, a completed ride hands its item to FindNewPlacementAtCurrentSpot. The waiting list
 * and the pool are shared with the arrival and departure handlers of the same class.
 */
#include "game/locations/park/skating/SkateRampController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/SplineContainer.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/locations/park/skating/RideableGearController.h"
#include "game/locations/park/skating/SkateRampUtility.h"
#include "game/people/SavableAvatar.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/ReceiverBlock.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>
#include <utility>

using engine::Ref;

namespace VidorudIvode {

namespace {

constexpr float kNoFlipSeconds = 0.5f;

} // namespace

void SkateRampController::Fields(engine::FieldVisitor& f)
{
    f("startPlacements", startPlacements);
    f("rampStartFromMiddleActions", rampStartFromMiddleActions);
    f("overlapInteractions", overlapInteractions);
    f("splineContainer", splineContainer);
    f("rampAnimationData", rampAnimationData);
    f("alwaysUpwardRotation", alwaysUpwardRotation);
    f("duration", duration);
    f("rotationSmoothTime", rotationSmoothTime);
    f("movementSpeedCurve", movementSpeedCurve);
    f("progressEvents", progressEvents);
    f("loopInteraction", loopInteraction);
    f("useSeperateEventsForBackwardsMovement", useSeperateEventsForBackwardsMovement);
    f("backwardsProgressEvents", backwardsProgressEvents);
    f("interactionParent", interactionParent);
    f("eventItemParent", eventItemParent);
    f.Shown("readyAvatars", readyAvatars);
}

// Edges and middle placements differ in how they receive a rider but share one removal handler.
// Items restored from a save are picked up separately, once loading has finished.
void SkateRampController::Created()
{
    for (const Ref<PlacementBase>& edge : startPlacements) {
        edge->OnItemPlaced.Add(this, &SkateRampController::OnPlacedOnEdge);
        edge->GetItemsContainer()->OnItemRemoved.Add(this, &SkateRampController::OnItemRemoved);
    }
    for (const Ref<PlacementBase>& middle : rampStartFromMiddleActions) {
        middle->OnItemPlaced.Add(this, &SkateRampController::OnPlacedInMiddle);
        middle->GetItemsContainer()->OnItemRemoved.Add(this, &SkateRampController::OnItemRemoved);
    }
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &SkateRampController::OnItemsLoaded);
}

void SkateRampController::Update()
{
    // The index and the size are read afresh on each pass, so the vector may grow during the loop;
    // iterators would not survive that. The rides themselves stay put behind their unique_ptr.
    for (size_t i = 0; i < interactionInstances.size(); ++i) // a ride's events may start another
        interactionInstances[i]->UpdateSplinePosition();
    // StartRide sets this to true again, so an empty ramp does not have to poll for new riders.
    SetFrames(std::ranges::any_of(interactionInstances, &Ride::InUse));
}

// Idle rides stay in the pool, so InUse is tested first; an avatar whose ride has ended gives null
// even if that instance carried it last.
SkateRampController::Ride* SkateRampController::RideOf(const SavableAvatar* avatar) const
{
    const auto found = std::ranges::find_if(
        interactionInstances, [avatar](const auto& ride) { return ride->InUse() && ride->Avatar() == avatar; });
    return found == interactionInstances.end() ? nullptr : found->get();
}

void SkateRampController::StartRide(SavableAvatar& avatar, float progress)
{
    const RideableGearController* gear = SkateRampUtility::GearOf(avatar);
    // On a skateboard the gear is what travels along the spline, while the avatar is still passed
    // separately for its animations. Without gear both are the same object.
    engine::Object& moved = gear ? gear->GetObject() : avatar.GetObject();
    for (const engine::Object* turned : {&moved, &avatar.GetObject()})
        if (auto* facing = turned->Get<FlipOnDragController>()) {
            facing->SetOrientation(true); // the ride mirrors the whole object instead
            facing->TemporaryDisableDragActions(kNoFlipSeconds);
        }

    // Null only when no spline is set; the avatar then stays where it is and the failure is
    // logged.
    Ride* ride = TakeRide();
    if (!ride)
        return engine::LogError("Failed to set up interaction instance.");
    ride->SetData(moved, avatar, SkateRampUtility::GetAnimationType(avatar));
    if (!loopInteraction) // before the first step, which may be the last
        ride->OnInteractionComplete.Add(this, &SkateRampController::OnRideComplete);
    ride->StartInteraction(progress);
    SetFrames(true);
}

SkateRampController::Ride* SkateRampController::TakeRide()
{
    if (!splineContainer)
        return nullptr;
    // The pool grows only when every ride is busy. With two running, a third rider adds a third
    // instance; once one of them ends, the next rider reuses it.
    if (const auto idle = std::ranges::find_if_not(interactionInstances, &Ride::InUse);
        idle != interactionInstances.end())
        return idle->get();

    LinkKeys();
    Ride::Settings settings{duration, rotationSmoothTime, progressEvents, std::nullopt, movementSpeedCurve};
    // Left as nullopt otherwise, which tells the ride that no separate backward events exist.
    if (useSeperateEventsForBackwardsMovement)
        settings.progressEventsBackwards = backwardsProgressEvents;
    engine::Object& target = engine::NewObject("InteractionTarget", interactionParent.Get());
    interactionInstances.push_back(std::make_unique<Ride>(splineContainer.Get(), &target, loopInteraction,
                                                          alwaysUpwardRotation, std::move(settings)));
    return interactionInstances.back().get();
}

// Gives each key-dropping event in progressEvents the first child of eventItemParent whose main ID
// matches. Other kinds of event are passed over, and without a parent nothing is linked.
void SkateRampController::LinkKeys()
{
    if (!eventItemParent)
        return;
    for (const SkateRampProgressEvent& event : progressEvents) {
        auto* drop = dynamic_cast<SkateRampProgressEventDropKey*>(event.eventAction.Get());
        if (!drop)
            continue;
        for (const engine::Object* child : eventItemParent->Children())
            if (auto* key = child->Get<ItemDraggable>(); key && key->GetItemID().IsMatchingMainID(drop->KeyItemID())) {
                drop->SetKeyItem(*key);
                break;
            }
    }
}

// The interacting object is the one StartRide chose to move, so a skateboard is placed anew as an
// item, and a rollerblader as the avatar.
void SkateRampController::OnRideComplete(Ride& ride)
{
    if (auto* item = ride.InteractingTransform()->Get<ItemDraggable>())
        FindNewPlacementAtCurrentSpot(*item);
}

void SkateRampController::FindNewPlacementAtCurrentSpot(ItemDraggable& item, const RideableGearController* gear)
{
    // A copy, so that adding the gear's own receiver does not alter the ramp's configured list.
    ReceiverBlock::Receivers receivers = overlapInteractions;
    if (gear && gear->GetOverlapInteraction())
        receivers.emplace_back(gear->GetOverlapInteraction());
    // Has to stay alive until FindNewPlacement returns, as the receivers are blocked only for the
    // lifetime of this object.
    const ReceiverBlock blocked(std::move(receivers));
    item.FindNewPlacement();
}

} // namespace VidorudIvode
