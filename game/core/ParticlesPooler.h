#pragma once

#include "engine/particles/ParticleSystem.h"

#include <vector>

namespace VidorudIvode {

/// Effects of one kind, to be played again and again.
class ParticlesPooler final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;

    /// Switched off, and as large as the template: to be placed, switched on and played.
    engine::ParticleSystem& GetPooledObject();
    void ReturnToPool(engine::ParticleSystem& particle);

private:
    engine::Ref<engine::ParticleSystem> particleSystemPrefab;
    std::vector<engine::Ref<engine::ParticleSystem>> pooledObjects; // the free ones
};

/// On an effect: gives it back whenever it is switched off, as effects are when they are over.
class ParticlesPoolerHelper final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void SwitchedOff() override;

private:
    engine::Ref<ParticlesPooler> particlesPooler;
    engine::Ref<engine::ParticleSystem> particle;
};

} // namespace VidorudIvode
