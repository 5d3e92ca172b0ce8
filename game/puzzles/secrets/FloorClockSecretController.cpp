/*
 * Plays a clock's door sequence once its weight is in place and gives the reward at an event
 * inside that animation. Placing the weight or clicking the top door leads to TryPlaySequence;
 * without a weight, a click plays the locked animation instead.
 */
#include "game/puzzles/secrets/FloorClockSecretController.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

using SoundSystem::AudioClipName;

namespace VidorudIvode {

void FloorClockSecretController::Fields(engine::FieldVisitor& f)
{
    RewardPuzzleBase::Fields(f);
    f("topDoorClickHandler", topDoorClickHandler);
    f("placement", placement);
    f("placementContainer", placementContainer);
    f("animControl", animControl);
    f("lockedAnim", lockedAnim);
    f("sequenceAnim", sequenceAnim);
    f("solvedPuzzleAnim", solvedPuzzleAnim);
    f("itemSpawnEvent", itemSpawnEvent);
}

void FloorClockSecretController::SwitchedOn()
{
    animControl->OnEvent().Add(this, &FloorClockSecretController::OnAnimationEvent);
    topDoorClickHandler->OnClick.Add(this, &FloorClockSecretController::OnTopDoorClicked);
    // The lambdas are registered under this, so RemoveAll(this) in SwitchedOff finds them too.
    placementContainer->OnItemPlaced.Add(this, [this](ItemBase&) { RefreshSolvedState(true); });
    placement->OnItemPlaced.Add(this, [this](ItemBase&) { TryPlaySequence(); }); // not for a restored weight
}

void FloorClockSecretController::SwitchedOff()
{
    if (animControl)
        animControl->OnEvent().RemoveAll(this);
    if (topDoorClickHandler)
        topDoorClickHandler->OnClick.RemoveAll(this);
    if (placementContainer)
        placementContainer->OnItemPlaced.RemoveAll(this);
    if (placement)
        placement->OnItemPlaced.RemoveAll(this);
}

void FloorClockSecretController::RefreshSolvedState(bool playSound)
{
    ItemBase* weight = FirstItemIn(*placementContainer);
    if (!weight)
        return;
    // The weight is disabled once it is in the clock. The pose has its own track, so the door
    // animations on DOOR_TRACK do not replace it.
    weight->AddDisableState(ItemDisableType::DisableBoth, GetObject());
    animControl->SetAnimation(solvedPuzzleAnim, POSE_TRACK);
    if (playSound)
        SoundSystem::PlayAt(AudioClipName::SFX_FloorClockWeightDown, *this);
}

void FloorClockSecretController::OnTopDoorClicked()
{
    if (placementContainer->HasItemsInside())
        TryPlaySequence();
    else
        animControl->SetAnimation(lockedAnim, DOOR_TRACK);
}

void FloorClockSecretController::TryPlaySequence()
{
    // Clicks during the sequence are ignored, so it does not restart halfway.
    if (animControl->GetAnimationName(DOOR_TRACK) == sequenceAnim)
        return;
    SoundSystem::PlayAt(AudioClipName::SFX_FloorClockOpen, *this);
    animControl->SetAnimation(sequenceAnim, DOOR_TRACK).SetOnComplete(this, [this](engine::TrackEntry&) {
        // Emptying the track changes its animation name, which lets the check above pass and the
        // sequence play again.
        animControl->SetEmptyAnimation(DOOR_TRACK);
    });
}

void FloorClockSecretController::OnAnimationEvent(engine::TrackEntry&, const std::string& name)
{
    // A replayed sequence raises this event again, so TryGiveReward is called once per run.
    if (name == itemSpawnEvent)
        TryGiveReward("solved_clock_puzzle");
}

} // namespace VidorudIvode
