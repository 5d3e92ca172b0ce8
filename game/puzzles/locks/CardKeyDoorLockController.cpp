/*
 * Ties a door's lock to whether a card lies in the slot. The state at creation comes from the
 * container, and afterwards its events drive everything: a starting placement makes the card
 * unresponsive, a completed one unlocks the door, and a removal locks it again. With a position
 * recorder, unlocking waits until the slide has ended.
 */
#include "game/puzzles/locks/CardKeyDoorLockController.h"

#include "engine/core/Delegate.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/doors/ILockable.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/items/ItemBase.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void CardKeyDoorLockController::Fields(engine::FieldVisitor& f)
{
    f("cardkeyContainer", cardkeyContainer);
    f("lockable", lockable);
    f("positionRecorder", positionRecorder);
    f("resetRotationOnRemove", resetRotationOnRemove);
    f("OnUnlock", OnUnlock);
}

void CardKeyDoorLockController::Created()
{
    cardkeyContainer->OnItemPlacementStart.Add(this, &CardKeyDoorLockController::OnCardPlacementStart);
    cardkeyContainer->OnItemPlacedViaSave.Add(this, &CardKeyDoorLockController::OnCardPlaced);
    cardkeyContainer->OnItemRemoved.Add(this, &CardKeyDoorLockController::OnCardRemoved);
    // A card that arrived before the subscriptions above has raised no event here, so the
    // container is asked directly.
    SetLock(!cardkeyContainer->HasItemsInside(), true);
}

void CardKeyDoorLockController::SetLock(bool locked, bool onSceneStart)
{
    // The scene start flag matters only for unlocking; locking is the same in both cases.
    if (locked)
        lockable->Lock();
    else if (onSceneStart)
        lockable->UnlockViaSave();
    else
        lockable->Unlock();
}

void CardKeyDoorLockController::OnCardPlacementStart(ItemBase& card, bool)
{
    card.DropStackedItems();
    card.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
}

void CardKeyDoorLockController::OnCardPlaced(ItemBase&, bool onSceneStart)
{
    if (positionRecorder)
        positionRecorder->AnimateToTarget(
            engine::Delegate<>(this, [this, onSceneStart] { OnCardInserted(onSceneStart); }));
    else
        OnCardInserted(onSceneStart);
}

void CardKeyDoorLockController::OnCardInserted(bool onSceneStart)
{
    // The lock changes before the event, so listeners find the door already unlocked.
    SetLock(false, onSceneStart);
    OnUnlock();
}

void CardKeyDoorLockController::OnCardRemoved(ItemBase& card)
{
    if (positionRecorder) {
        positionRecorder->CancelPositionAnimation(); // a card snatched on its way in must not unlock
        positionRecorder->SetToInitial();
    }
    if (lockable) // the door may go first when the scene ends
        SetLock(true, false);
    // Uses the same type and source object as the matching AddDisableState call, so the two stay a
    // pair.
    card.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
    if (resetRotationOnRemove)
        card.GetTransform().SetLocalAngles({});
}

} // namespace VidorudIvode
