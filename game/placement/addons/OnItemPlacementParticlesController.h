#pragma once

#include "engine/scene/Component.h"
#include "game/placement/Forward.h"

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

/// Plays particles whenever a placement has put an item down.
class OnItemPlacementParticlesController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Ref<PlacementBase> placement;
    engine::Ref<engine::ParticleSystem> particles;
};

} // namespace VidorudIvode
