/*
 * Gives the two lock panels their own reactions to locking and unlocking. Each override calls
 * LockCanvasBase first, which updates the lock and plays the sound, and then adds what its panel
 * shows: a sliding shackle or a pair of lights. Both start Close after an unlock, so the panel
 * leaves by itself.
 */
#include "game/puzzles/locks/LockCanvases.h"

#include "engine/core/Vec.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"

using engine::Tween;
using engine::Vec3;

namespace VidorudIvode {

// Only the height changes; the other two coordinates are kept from where the shackle is now.
Tween DigitLockCanvas::MoveShackle(float y, engine::Ease ease)
{
    const Vec3 target = lockRectTransform->GetTransform().LocalPosition().WithY(y);
    return Tween::MoveLocal(*lockRectTransform, target, LOCK_ANIM_DURATION).Ease(ease);
}

void DigitLockCanvas::Unlock()
{
    LockCanvasBase::Unlock();
    MoveShackle(unlockPos.y, engine::Ease::OutCirc);
    // The wait covers the shackle's 0.2 s and a further 0.2 s, so scaling starts after 0.4 s and
    // the panel is hidden after about 0.6 s.
    StartRoutine(Close(LOCK_ANIM_DURATION + SCALE_DOWN_ANIM_DELAY, SCALE_DOWN_ANIM_DURATION));
}

void DigitLockCanvas::Lock()
{
    LockCanvasBase::Lock();
    // Keeps the wheels still until the shackle is down, so that a quick further turn cannot start
    // an opposite motion.
    blockInteraction = true;
    MoveShackle(originalPos.y, engine::Ease::InCirc).OnComplete(this, [this] { blockInteraction = false; });
}

// MoonlitManorLockCanvas

void MoonlitManorLockCanvas::Fields(engine::FieldVisitor& f)
{
    LockCanvasGenericBase::Fields(f);
    f("lightLocked", lightLocked);
    f("lightUnlocked", lightUnlocked);
}

void MoonlitManorLockCanvas::ShowLight(bool locked)
{
    SetShown(lightLocked, locked);
    SetShown(lightUnlocked, !locked);
}

void MoonlitManorLockCanvas::ShowState(bool locked)
{
    LockCanvasBase::ShowState(locked);
    ShowLight(locked);
}

void MoonlitManorLockCanvas::Unlock()
{
    LockCanvasBase::Unlock();
    ShowLight(false);
    StartRoutine(Close(SCALE_DOWN_ANIM_DELAY, SCALE_DOWN_ANIM_DURATION));
}

// Nothing moves here, so the wheels stay free and the player can go on turning at once.
void MoonlitManorLockCanvas::Lock()
{
    LockCanvasBase::Lock();
    ShowLight(true);
}

} // namespace VidorudIvode
