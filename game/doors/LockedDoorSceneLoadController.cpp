/*
 * A lock flag decides whether requests reach the base door. While it is set, a load request gives
 * only a shake and a sound, and the opening animation is skipped. Flag and light colour change
 * together in SetLocked, and Unlock and Lock share one delayed-close timer.
 */
#include "game/doors/LockedDoorSceneLoadController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/time/Tween.h"
#include "game/core/log/Log.h"
#include "game/effects/motion/ShakeEffect.h"

using engine::Tween;

namespace VidorudIvode {

void LockedDoorSceneLoadController::Fields(engine::FieldVisitor& f)
{
    DoorSceneLoadController::Fields(f);
    f("lockSr", lockSr);
    f("lockedColor", lockedColor);
    f("unlockedColor", unlockedColor);
    f("shakeEffect", shakeEffect);
    f("lockedSound", lockedSound);
    f.Getter("IsLocked", this, &LockedDoorSceneLoadController::IsLocked);
}

void LockedDoorSceneLoadController::StartSceneLoadingSequence()
{
    if (!isLocked)
        return DoorSceneLoadController::StartSceneLoadingSequence();
    Log::Message("Door is locked!");
    shakeEffect->PlayShakeEffect();
    PlaySound(lockedSound);
}

void LockedDoorSceneLoadController::PlayDoorOpenAnimation(bool)
{
    if (!isLocked)
        DoorSceneLoadController::PlayDoorOpenAnimation(true);
}

void LockedDoorSceneLoadController::Unlock()
{
    // The flag must be cleared first, because PlayDoorOpenAnimation tests it and would do nothing
    // while it is still set.
    SetLocked(false);
    PlayDoorOpenAnimation(true);
    // A second Unlock restarts the five-second wait; otherwise the earlier timer would close the
    // door too soon.
    Tween::Cancel(closeDelayedTweenId);
    closeDelayedTweenId = Tween::Call(*this, CLOSE_DOORS_AFTER_DELAY, [this] { PlayDoorCloseAnimation(true); });
}

void LockedDoorSceneLoadController::Lock()
{
    SetLocked(true);
    Tween::Cancel(closeDelayedTweenId);
    PlayDoorCloseAnimation(true);
}

void LockedDoorSceneLoadController::SetLocked(bool locked)
{
    isLocked = locked;
    lockSr->SetColor(locked ? lockedColor : unlockedColor);
}

} // namespace VidorudIvode
