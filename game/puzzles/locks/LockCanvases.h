/*
 * Declares two panels that differ in their wheel kind and in how they show the lock's state.
 * LockCanvasGenericBase holds the wheels for both, so only the visible reaction and its timing are
 * left to them.
 */
#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "game/puzzles/locks/DigitRef.h"
#include "game/puzzles/locks/LockCanvasBase.h"

namespace engine {
class FieldVisitor;
}

namespace VidorudIvode {

/// A padlock with number wheels.
class DigitLockCanvas final : public LockCanvasGenericBase<NumericDigitRef> {
protected:
    void Unlock() override;
    void Lock() override;

private:
    static constexpr float LOCK_ANIM_DURATION = 0.2f;
    // Pause between the end of the shackle's motion and the scaling out.
    static constexpr float SCALE_DOWN_ANIM_DELAY = 0.2f;
    static constexpr float SCALE_DOWN_ANIM_DURATION = 0.2f;

    // Hands back the tween so that Lock can attach a completion to it.
    engine::Tween MoveShackle(float y, engine::Ease ease);
};

/// Picture wheels under a light that tells the lock's state.
class MoonlitManorLockCanvas final : public LockCanvasGenericBase<SymbolDigitRef> {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void ShowState(bool locked) override;
    void Unlock() override;
    void Lock() override;

private:
    // Counted from the unlock itself, as no shackle motion comes before it.
    static constexpr float SCALE_DOWN_ANIM_DELAY = 0.5f;
    static constexpr float SCALE_DOWN_ANIM_DURATION = 0.2f;

    void ShowLight(bool locked);

    engine::Ref<engine::Object> lightLocked;
    engine::Ref<engine::Object> lightUnlocked;
};

} // namespace VidorudIvode
