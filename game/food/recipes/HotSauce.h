#pragma once

#include "game/core/records/SavableComponent.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/actions/PendingCalls.h"

#include <string>

namespace VidorudIvode {

struct PlayParticlesData {
    bool playingParticles = false;

    void Fields(engine::FieldVisitor& f);
};

/// Food that smoulders for good once it has had hot sauce, and passes that on to what it is combined into.
class ActionHotSauceReceive final : public FlagAction, public SavableComponent<PlayParticlesData> {
public:
    bool IsHotSauceEnabled() const { return particlesData.playingParticles; }
    void EnableHotSauceParticles();

    PlayParticlesData State() const override;
    void Restore(const PlayParticlesData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Ref<engine::ParticleSystem> particles;
    PlayParticlesData particlesData;
};

/// The bottle.
class ActionHotSauceProvide final : public DelayedAction {
public:
    bool CanInteractWith(ItemBase& food) const override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    float Delay() const override { return delayAction; }
    void Perform(ItemBase& food) override;

private:
    float delayAction = 0;
};

} // namespace VidorudIvode
