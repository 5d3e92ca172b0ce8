#pragma once

#include "engine/render/SpriteRenderer.h"
#include "game/core/MonoSingleton.h"

#include <vector>

namespace VidorudIvode {

class ClickActionStateChanger;
class ItemsContainer;
class PlacementBase;

/// The air conditioner's fan. While it is powered, the reward behind it cannot be taken.
class RooftopACController final : public MonoSingleton<RooftopACController> {
public:
    /// Locks or frees the reward at once; the fan takes its time.
    void SetSpinState(bool spinning);
    void StopImmediately();

    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    static constexpr float MAX_SPIN_SPEED = 360; // degrees a second
    static constexpr float SPIN_UP_DURATION = 2;
    static constexpr float SPIN_DOWN_DURATION = 3;

    void LockReward(bool locked);

    engine::Ref<PlacementBase> rewardPlacement;
    engine::Ref<engine::Object> fanTransform;
    engine::Ref<engine::Object> tapGuard; // takes the taps that the locked reward would swallow
    engine::Vec3 spinAxis{0, 0, 1};

    float currentSpinSpeed = 0;
    bool isSpinning = false;
    int currentTween = -1;
};

/// Powers the fan while a fuse is in the box.
class ElectricBoxSecret final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    engine::Ref<ItemsContainer> fuseContainer;
};

/// A sign that glows at night, a little less for each lamp that is on.
class GlimmomanSignController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void ApplyLight();

    engine::Ref<engine::SpriteRenderer> lightRenderer;
};

/// Copies the state that the player chooses for one switch to others. They do not pass it on.
class LightStateSync final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnStateChanged(int state, bool playerClicked);

    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
    std::vector<engine::Ref<ClickActionStateChanger>> otherClickActionStateChangers;
};

} // namespace VidorudIvode
