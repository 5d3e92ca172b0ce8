#pragma once

#include "game/items/actions/FlagActions.h"

namespace VidorudIvode {

/// Dissolves in a tub.
class ActionBathBombProvider final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& tub) const override;
    void StartAction(ItemBase& tub) override;
    void StopAction(ItemBase&) override {}

    engine::Ref<engine::ParticleSystem> BathBombParticles; // a template

    void Fields(engine::FieldVisitor& f) override;
};

/// A tub: fizzes with the particles of the last bomb.
class ActionBathBombReceiver final : public FlagAction {
public:
    void PlayBathBombSequence(const ActionBathBombProvider& provider);

    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr float DESTROY_PARTICLES_DELAY = 5;

    engine::Ref<engine::Object> playParticlesPos;
    float particlesScale = 1;

    engine::Ref<engine::ParticleSystem> currParticles;
    engine::Ref<ItemBase> lastItemBaseProvider;
};

} // namespace VidorudIvode
