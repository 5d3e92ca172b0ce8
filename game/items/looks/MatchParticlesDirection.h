#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

/// Mirrors a particle emitter to match the direction its item faces.
class MatchParticlesDirection final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Update() override;

private:
    engine::Ref<ItemBase> selfItem;
    bool invertDirection = false;
    engine::Ref<engine::ParticleSystem> particleSystem;
};

} // namespace VidorudIvode
