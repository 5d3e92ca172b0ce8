#pragma once

#include "engine/core/Color.h"
#include "engine/core/Ref.h"
#include "game/doors/DoorSceneLoadController.h"
#include "game/doors/ILockable.h"

namespace engine {
class FieldVisitor;
class SpriteRenderer;
} // namespace engine

namespace VidorudIvode {

class ShakeEffect;

/// A scene door with a lock light. While locked it only rattles.
class LockedDoorSceneLoadController final : public DoorSceneLoadController, public ILockable {
public:
    void StartSceneLoadingSequence() override;
    /// Always with the open sound.
    void PlayDoorOpenAnimation(bool playSound) override;

    bool IsLocked() const override { return isLocked; }
    /// Opens the door for a few seconds.
    void Unlock() override;
    void UnlockViaSave() override { SetLocked(false); }
    void Lock() override;

    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr float CLOSE_DOORS_AFTER_DELAY = 5;

    void SetLocked(bool locked);

    engine::Ref<engine::SpriteRenderer> lockSr;
    engine::Color lockedColor{1, 0, 0, 1};
    engine::Color unlockedColor{0, 1, 0, 1};
    engine::Ref<ShakeEffect> shakeEffect;
    AudioClipName lockedSound = AudioClipName::None; // on a tap while it is locked

    bool isLocked = false;
    int closeDelayedTweenId = -1;
};

} // namespace VidorudIvode
