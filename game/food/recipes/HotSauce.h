#pragma once

#include "game/core/records/ISavableComponent.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/actions/PendingCalls.h"

#include <string>

namespace VidorudIvode {

/// Food that smoulders for good once it has had hot sauce, and passes that on to what it is combined into.
class ActionHotSauceReceive final : public FlagAction, public ISavableComponent {
public:
    bool IsHotSauceEnabled() const { return particlesData.playingParticles; }
    void EnableHotSauceParticles();

    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return ComponentState::Unknown; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    struct PlayParticlesData {
        bool playingParticles = false;

        void Fields(engine::FieldVisitor& f);
    };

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
