/*
 * Works the pieces around the helicopter: the rotor's clips, the landing pad, the call button and
 * the walkable ground. The button and the ground read the controller's state once when they start
 * and follow onStateChanged after that. A click runs the other way: it asks the controller to
 * leave or return, and the new state comes back to the button through Show. The rotor and the pad
 * keep no state of the flight and act when they are called.
 */
#include "game/locations/hospital/rooftop/MedicopterParts.h"

#include "game/core/Switches.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

// HelicopterRotorController

void HelicopterRotorController::Fields(engine::FieldVisitor& f)
{
    f("rotorSkeletonDataPath", rotorSkeletonDataPath);
    f("rotorStartAnimation", rotorStartAnimation);
    f("rotorLoopAnimation", rotorLoopAnimation);
    f("rotorEndAnimation", rotorEndAnimation);
    f("rotorOffAnimation", rotorOffAnimation);
}

// All clips share track 0, so a new one takes the place of the one before.
engine::Tracks::Entry HelicopterRotorController::Play(const std::string& clip, bool loop) const
{
    return rotorSkeletonDataPath ? rotorSkeletonDataPath->GetTracks().Play(0, clip, loop) : nullptr;
}

void HelicopterRotorController::StopRotorAnimation() const { Play(rotorOffAnimation, true); }

void HelicopterRotorController::StartFlyingRotorAnimation() const
{
    // Without a skeleton Play gives null, so this test also keeps the line below from using an
    // empty reference.
    if (Play(rotorStartAnimation, true))
        rotorSkeletonDataPath->GetTracks().Queue(0, rotorLoopAnimation, true);
}

engine::Tracks::Entry HelicopterRotorController::StartFlyingRotorAnimationEnd() const
{
    // The only clip here that is not looped, so that it comes to an end that can be waited for.
    return Play(rotorEndAnimation, false);
}

// MedicopterLandingPlacement

void MedicopterLandingPlacement::Fields(engine::FieldVisitor& f) { f("placementBase", placementBase); }

void MedicopterLandingPlacement::DisablePlacement() const
{
    // The pad is closed before its items are sent off, so it is already blocked while they look
    // for a new place.
    placementBase->BlockInteraction = true;
    // A copy is walked because finding a new placement can take the item out of the container
    // during the loop. Empty entries and items that cannot be dragged are passed over.
    const auto items = placementBase->GetItemsContainer()->GetItemsCopy();
    for (auto item = items.rbegin(); item != items.rend(); ++item)
        if (auto* draggable = *item ? (*item)->As<ItemDraggable>() : nullptr) {
            draggable->StopActivePlacementInteraction(); // it may still be falling onto the pad
            draggable->FindNewPlacement();
        }
}

void MedicopterLandingPlacement::EnablePlacement() const { placementBase->BlockInteraction = false; }

// MedicopterButtonController

void MedicopterButtonController::Fields(engine::FieldVisitor& f)
{
    f("clickHandler", clickHandler);
    f("onButtonRenderer", onButtonRenderer);
}

void MedicopterButtonController::Started()
{
    if (MedicopterController* medicopter = MedicopterController::Instance()) {
        // The state may have been set before this component started, so it is shown once by hand
        // before the subscription takes over.
        Show(medicopter->GetCurrentState());
        medicopter->onStateChanged.Add(this, &MedicopterButtonController::Show);
    }
    clickHandler->OnClick.Add(this, &MedicopterButtonController::OnClick);
}

void MedicopterButtonController::Show(MedicopterState state)
{
    clickHandler->BlockClick = state == MedicopterState::Flying;
    SetShown(onButtonRenderer, state != MedicopterState::Flying);
}

void MedicopterButtonController::OnClick()
{
    MedicopterController* medicopter = MedicopterController::Instance();
    if (!medicopter)
        return;
    // Flying would also fall into the second branch, but Show blocks clicks during a flight and
    // TryFlyAway acts only on a landed helicopter.
    if (medicopter->GetCurrentState() == MedicopterState::OffScreen)
        medicopter->TryReturn();
    else
        medicopter->TryFlyAway();
}

// MedicopterWalkableAreaController

void MedicopterWalkableAreaController::Fields(engine::FieldVisitor& f)
{
    f("medicopterLandedColliders", medicopterLandedColliders);
    f("medicopterOffscreenColliders", medicopterOffscreenColliders);
}

void MedicopterWalkableAreaController::Started()
{
    if (MedicopterController* medicopter = MedicopterController::Instance()) {
        Apply(medicopter->GetCurrentState());
        medicopter->onStateChanged.Add(this, &MedicopterWalkableAreaController::Apply);
    }
}

void MedicopterWalkableAreaController::Apply(MedicopterState state)
{
    // Every collider is set outright and not toggled, so applying the same state twice changes
    // nothing.
    for (const auto& collider : medicopterLandedColliders)
        collider->SetEnabled(state == MedicopterState::Landed);
    for (const auto& collider : medicopterOffscreenColliders)
        collider->SetEnabled(state == MedicopterState::OffScreen);
}

} // namespace VidorudIvode
