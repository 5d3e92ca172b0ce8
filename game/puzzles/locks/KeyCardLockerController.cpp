#include "game/puzzles/locks/KeyCardLockerController.h"

#include "engine/core/Delegate.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/feedback/ClickFeedback.h"
#include "game/placement/PlacementBase.h"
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
}

void KeyCardLockerController::ApplyLockState()
{
    doorStateChanger->BlockInteraction = IsLocked();
    doorShakeAction->BlockInteraction = !IsLocked();
    SetShown(onLockedState, IsLocked());
    SetShown(onUnlockedState, !IsLocked());
}

void KeyCardLockerController::OnCardPlaced(ItemBase& card)
{
    if (!IsLocked() || !unlockItems->IsMatchingID(card))
        return;
    SoundSystem::PlayAt(unlockSound, *this);
    componentState = ComponentState::Modified;
    lockData.isLocked = false;

    cardBeingDrawnIn = card;
    keyCardPlacement->BlockInteraction = true; // another card would push it out
    card.AddDisableState(ItemDisableType::DisableBoth, GetObject());
    card.DropStackedItems();
    unlockItemRotateHideEffect->AnimateToTarget(engine::Delegate<>(this, [this] {
        unlockItemMoveHideEffect->AnimateToTarget(engine::Delegate<>(this, &KeyCardLockerController::OnCardDrawnIn));
    }));
}

void KeyCardLockerController::OnCardDrawnIn()
{
    if (cardBeingDrawnIn)
        cardBeingDrawnIn->DestroyItem(false, true);
    keyCardPlacement->BlockInteraction = false;
    unlockItemRotateHideEffect->SetToInitial();
    unlockItemMoveHideEffect->SetToInitial();
    OnUnlocked();
    ApplyLockState();
    doorStateChanger->ExecuteClickActionFromEvent();
}

void KeyCardLockerController::Restore(const CardLockData& record)
{
    lockData = record;
    ApplyLockState();
}

CardLockData KeyCardLockerController::State() const { return lockData; }

} // namespace VidorudIvode
