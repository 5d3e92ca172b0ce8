/*
 * Keeps the state of a combination lock and carries it over to the scene. A click on the lock
 * hands the code, the last setting and the lock itself to the panel, which reports back through
 * UpdateLastCodeWritten and SetLockState. UpdateLockStatus then derives visuals and blocked click
 * actions from lockData, for a player's change and a restored record alike.
 */
#include "game/puzzles/locks/LockController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/effects/motion/PendulumEffect.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/puzzles/locks/LockCanvasBase.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

// The last setting is saved beside the state, so the panel can open on the digits the player left.
void LockData::Fields(engine::FieldVisitor& f)
{
    f("isLocked", isLocked);
    f("lastWrittenCode", lastWrittenCode);
}

void LockController::Fields(engine::FieldVisitor& f)
{
    f("lockCode", lockCode);
    f("doorClickHandler", doorClickHandler);
    f("lockClickHandler", lockClickHandler);
    f("blockClickActions", blockClickActions);
    f("lockUICanvas", lockUICanvas);
    f("lockedVisual", lockedVisual);
    f("unlockedVisual", unlockedVisual);
    f("shakeEffect", shakeEffect);
    f("pendulumEffect", pendulumEffect);
    f("disableClickColliderOnUnlock", disableClickColliderOnUnlock);
    f("lockedAudioClipName", lockedAudioClipName);
    f("OnLockStateChange", OnLockStateChange);
    f.Shown("lockData", lockData);
}

void LockController::Started()
{
    UpdateLockStatus();
    lockClickHandler->OnClick.Add(this, &LockController::OpenPanel);
    if (IsLocked())
        doorClickHandler->OnClick.Add(this, &LockController::OnDoorClicked);
}

// The event comes last, so listeners find the record and the scene already changed.
void LockController::SetLockState(bool locked)
{
    lockData.isLocked = locked;
    UpdateLockStatus();
    OnLockStateChange(locked);
}

void LockController::UpdateLockStatus()
{
    SetShown(lockedVisual, IsLocked());
    SetShown(unlockedVisual, !IsLocked());
    SetBlocked(blockClickActions, IsLocked());
    // Nothing here switches the click target on again, so with this option the panel can no longer
    // be opened from the lock.
    if (disableClickColliderOnUnlock && !IsLocked())
        lockClickHandler->PointerEvents()->GetObject().SetActive(false);
}

void LockController::OpenPanel() { lockUICanvas->SetCode(lockCode, lockData.lastWrittenCode, *this); }

void LockController::OnDoorClicked()
{
    // The handler stays subscribed after an unlock, so this check is what keeps an open door from
    // rattling.
    if (!IsLocked())
        return;
    if (shakeEffect)
        shakeEffect->PlayShakeEffect();
    if (pendulumEffect)
        pendulumEffect->PlayPendulumEffect();
    SoundSystem::PlayAt(lockedAudioClipName, *this);
}

// Goes round SetLockState on purpose of order: the scene is refreshed, but OnLockStateChange is
// not raised for a loaded state.
void LockController::Restore(const LockData& record)
{
    lockData = record;
    UpdateLockStatus();
}

LockData LockController::State() const { return lockData; }

} // namespace VidorudIvode
