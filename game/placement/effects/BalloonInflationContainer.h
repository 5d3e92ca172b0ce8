#pragma once

#include "game/placement/effects/ContainerActionBase.h"

#include <vector>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class ShakeEffect;

/// A helium bottle: it inflates balloons, and starts the replace action of anything else, such as a
/// flat balloon. Its placement should take balloons only.
class BalloonInflationContainer final : public ContainerActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

protected:
    ActionBase* GetActionForItem(ItemBase& item) const override;
    void StartActionForItem(ActionBase& action, ItemBase& item) override;
    void StopActionForItem(ActionBase&, ItemBase&) override {}

private:
    void OnInflated();

    float inflationDuration = 1;
    std::vector<engine::Ref<ShakeEffect>> shakeEffects;
    bool useCustomParticles = false;
    engine::Ref<engine::ParticleSystem> customParticlesPrefab;
};

} // namespace VidorudIvode
