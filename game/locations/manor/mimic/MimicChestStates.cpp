/*
 * Holds the chest's behaviour before the reward. Idle polls for food each tick and hands over to
 * OpenMouth, which either goes back to Idle when the food leaves or swallows it and moves to
 * Eating, and Eating goes on to Reward when its clips are done. The states share track 0 of the
 * animation controller, so the clip left there by one is what the next one finds.
 */
#include "game/locations/manor/mimic/MimicChestStates.h"

#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/food/ActionSeekFood.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

using SoundSystem::AudioClipName;
using VidorudIvode::ItemBase;

namespace MimicChest {

// Idle

void MimicChestStateIdle::Fields(engine::FieldVisitor& f)
{
    MimicChestState::Fields(f);
    f("clickHandler", clickHandler);
    f("actionSeekFood", actionSeekFood);
    f("selfItem", selfItem);
    f("idleAnim", idleAnim);
    f("clickAnim", clickAnim);
    f("openMouthStartAnim", openMouthStartAnim);
    f("openMouthAnim", openMouthAnim);
    f("closeMouthAnim", closeMouthAnim);
}

void MimicChestStateIdle::Enter()
{
    clickHandler->OnClick.Add(this, &MimicChestStateIdle::OnClick);
    PlayIdle();
}

void MimicChestStateIdle::Exit() { clickHandler->OnClick.Remove(this, &MimicChestStateIdle::OnClick); }

void MimicChestStateIdle::Tick()
{
    if (!selfItem->CurrentStateController && actionSeekFood->HasFoodInside())
        controller->SetState(*controller->StateOpenMouth);
}

// Coming back from OpenMouth, track 0 still holds an open-mouth clip, so the closing clip plays
// first and then calls this again. The second call finds neither open clip and starts the idle
// loop.
void MimicChestStateIdle::PlayIdle()
{
    const std::string playing = animControl->GetAnimationName(0);
    if (playing == openMouthStartAnim || playing == openMouthAnim)
        Perform(AudioClipName::SFX_MimicChestEnd, closeMouthAnim, [this] { PlayIdle(); });
    else
        animControl->SetAnimation(idleAnim, 0).SetLoop(true);
}

void MimicChestStateIdle::OnClick()
{
    animControl->SetEmptyAnimation(0);
    // A tap does not leave the state, so the click handler stays subscribed and food can still
    // wake the chest.
    Perform(AudioClipName::SFX_MimicChestClick, clickAnim, [this] { PlayIdle(); });
}

// Open mouth

void MimicChestStateOpenMouth::Fields(engine::FieldVisitor& f)
{
    MimicChestState::Fields(f);
    f("actionSeekFood", actionSeekFood);
    f("placement", placement);
    f("startAnim", startAnim);
    f("stateAnim", stateAnim);
    f("scaleOutDuration", scaleOutDuration);
    f("scaleOutCurve", scaleOutCurve);
}

void MimicChestStateOpenMouth::Enter()
{
    Perform(AudioClipName::SFX_MimicChestStart, startAnim,
            [this] { animControl->SetAnimation(stateAnim, 0).SetLoop(true); });
    // Lifts the block on the mouth, which Created or the last Exit had put there.
    SetFoodBeingPlaced(false);

    // The container's events also cover food that is caught in flight or lands without a flight.
    VidorudIvode::ItemsContainer& mouth = *placement->GetItemsContainer();
    // From here the mouth is blocked, so no second piece can be put in while one is on its way.
    mouth.OnItemPlacementStart.Add(this, [this](ItemBase&, bool) { SetFoodBeingPlaced(true); });
    mouth.OnItemRemoved.Add(this, [this](ItemBase&) { SetFoodBeingPlaced(false); });
    placement->OnItemPlaced.Add(this, &MimicChestStateOpenMouth::Swallow);
}

void MimicChestStateOpenMouth::Exit()
{
    // Set directly, because SetFoodBeingPlaced(false) would also unblock the mouth, which has to
    // stay shut outside this state.
    foodBeingPlaced = false;
    placement->BlockInteraction = true;
    placement->GetItemsContainer()->OnItemPlacementStart.RemoveAll(this);
    placement->GetItemsContainer()->OnItemRemoved.RemoveAll(this);
    placement->OnItemPlaced.RemoveAll(this);
}

void MimicChestStateOpenMouth::Tick()
{
    // Food on its way in keeps the state even if HasFoodInside no longer sees it; without the flag
    // the chest could shut in front of it.
    if (!foodBeingPlaced && !actionSeekFood->HasFoodInside())
        controller->SetState(*controller->StateIdle);
}

void MimicChestStateOpenMouth::SetFoodBeingPlaced(bool flying)
{
    foodBeingPlaced = flying;
    placement->BlockInteraction = flying;
}

void MimicChestStateOpenMouth::Swallow(ItemBase& food)
{
    // Stacked items are let go first, before the food is disabled and destroyed.
    food.DropStackedItems();
    food.SetIsBeingDestroyed();
    food.AddDisableState(VidorudIvode::ItemDisableType::DisableBoth, GetObject());
    // The callback holds a reference, so the food has to live until the animation ends and
    // destroys it there.
    food.AnimateScaleWithoutInterruption({}, scaleOutDuration, scaleOutCurve,
                                         [&food] { food.DestroyItem(true, true); });
    // Does not wait for the scaling, which goes on while the chest is already closing.
    controller->SetState(*controller->StateEating);
}

// Eating

void MimicChestStateEating::Fields(engine::FieldVisitor& f)
{
    MimicChestState::Fields(f);
    f("startAnim", startAnim);
    f("stateAnim", stateAnim);
}

// Each step waits for the clip before it, and this chain is the state's own way out, as it has no
// Tick.
void MimicChestStateEating::Enter()
{
    Perform(AudioClipName::SFX_MimicChestEnd, startAnim, [this] {
        Perform(AudioClipName::SFX_MimicChestEat, stateAnim,
                [this] { controller->SetState(*controller->StateReward); });
    });
}

} // namespace MimicChest
