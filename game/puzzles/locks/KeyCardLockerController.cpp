/*
 * Runs a locker that one matching card unlocks for good. Started hooks the reader's placement
 * event, and OnCardPlaced flips lockData at once, then plays two recorded motions one after the
 * other. OnCardDrawnIn finishes the job: it destroys the card, raises OnUnlocked and runs the
 * door's own action. Blocks and visuals are derived from lockData by ApplyLockState, which has to
 * run after a change of the record for the scene to follow.
 */
#include "game/puzzles/locks/KeyCardLockerController.h"

#include "engine/core/Delegate.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/feedback/ClickFeedback.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

void CardLockData::Fields(engine::FieldVisitor& f) { f("isLocked", isLocked); }

void KeyCardLockerController::Fields(engine::FieldVisitor& f)
{
    f("doorStateChanger", doorStateChanger);
    f("doorShakeAction", doorShakeAction);
    f("onLockedState", onLockedState);
    f("onUnlockedState", onUnlockedState);
    f("keyCardPlacement", keyCardPlacement);
    f("unlockItems", unlockItems);
    f("unlockItemRotateHideEffect", unlockItemRotateHideEffect);
    f("unlockItemMoveHideEffect", unlockItemMoveHideEffect);
    f("unlockSound", unlockSound);
    f("OnUnlocked", OnUnlocked);
    f.Getter("IsLocked", this, &KeyCardLockerController::IsLocked);
}

void KeyCardLockerController::Started()
{
    keyCardPlacement->OnItemPlaced.Add(this, &KeyCardLockerController::OnCardPlaced);
    ApplyLockState();
    // Cards are looked at only after the saved items are loaded, since the reader's container may
    // not hold them yet at this point.
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &KeyCardLockerController::OnItemsLoaded);
}

/// Older versions kept further cards on the reader, where they hung before the open locker.
void KeyCardLockerController::OnItemsLoaded()
{
    if (IsLocked())
        return;
    // The loop walks a copy, so a card that leaves the container while it looks for a new place
    // cannot disturb the iteration.
    for (const engine::Ref<ItemBase>& card : keyCardPlacement->GetItemsContainer()->GetItemsCopy())
        if (auto* draggable = card ? card->As<ItemDraggable>() : nullptr)
            draggable->FindNewPlacement();
}

void KeyCardLockerController::ApplyLockState()
{
    // The door action and the shake action get opposite blocks, so a click finds just one of them
    // open to it.
    doorStateChanger->BlockInteraction = IsLocked();
    doorShakeAction->BlockInteraction = !IsLocked();
    keyCardPlacement->BlockInteraction = !IsLocked(); // its slot opens with the door
    SetShown(onLockedState, IsLocked());
    SetShown(onUnlockedState, !IsLocked());
}

void KeyCardLockerController::OnCardPlaced(ItemBase& card)
{
    // The record is unlocked below before the motions start, so a second placement event ends here
    // and cannot start them twice.
    if (!IsLocked() || !unlockItems->IsMatchingID(card))
        return;
    SoundSystem::PlayAt(unlockSound, *this);
    // Both the flag and the record change before the motions, so State() already reports an
    // unlocked locker if it is asked in the middle of them.
    componentState = ComponentState::Modified;
    lockData.isLocked = false;

    cardBeingDrawnIn = card;
    keyCardPlacement->BlockInteraction = true; // another card would push it out
    card.AddDisableState(ItemDisableType::DisableBoth, GetObject());
    // The card is destroyed when the motions end, so whatever is stacked on it has to come off
    // first.
    card.DropStackedItems();
    // The move starts from the completion of the rotation, and its own completion calls
    // OnCardDrawnIn.
    unlockItemRotateHideEffect->AnimateToTarget(engine::Delegate<>(this, [this] {
        unlockItemMoveHideEffect->AnimateToTarget(engine::Delegate<>(this, &KeyCardLockerController::OnCardDrawnIn));
    }));
}

void KeyCardLockerController::OnCardDrawnIn()
{
    // The card may be gone by now; the locker still finishes unlocking without it.
    if (cardBeingDrawnIn)
        cardBeingDrawnIn->DestroyItem(false, true);
    unlockItemRotateHideEffect->SetToInitial();
    unlockItemMoveHideEffect->SetToInitial();
    OnUnlocked();
    // The door has stayed blocked during the motions. This lifts the block before its action runs,
    // and leaves the reader blocked.
    ApplyLockState();
    doorStateChanger->ExecuteClickActionFromEvent();
}

// Brings back the look and the blocks only: no sound, no OnUnlocked and no door action.
void KeyCardLockerController::Restore(const CardLockData& record)
{
    lockData = record;
    ApplyLockState();
}

CardLockData KeyCardLockerController::State() const { return lockData; }

} // namespace VidorudIvode
