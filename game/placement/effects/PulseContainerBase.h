#pragma once

#include "game/placement/effects/ContainerActionBase.h"

#include <vector>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class ClickActionStateChanger;
class ShakeEffect;

/// A dispenser: each press runs the effect for a second, after which it resets its state changer.
/// That changer must not loop its states, or a second press would switch it off.
class PulseContainerBase : public ContainerActionBase {
public:
    bool BlockFill = false; // presses still time out, but have no effect

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

protected:
    static constexpr float ACTIVE_DURATION = 1;
    static constexpr float FILL_DURATION = 0.5f;

private:
    void OnClickStateChanged(int state, bool playerClicked);
    void StartPulse();
    void StopPulse();

    engine::Ref<ClickActionStateChanger> clickStateChanger;
    engine::Ref<engine::ParticleSystem> particles;
    std::vector<engine::Ref<ShakeEffect>> shakeEffects;
    int switchOffTweenId = -1;
};

} // namespace VidorudIvode
