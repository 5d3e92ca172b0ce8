#pragma once

#include "engine/particles/ParticleSystem.h"

#include <vector>

namespace VidorudIvode {

/// A pool of one kind of particle effect.
class ParticlesPooler final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;

    /// Returns an inactive effect at the template's scale. The caller positions, activates and plays it.
    engine::ParticleSystem& GetPooledObject();
    void ReturnToPool(engine::ParticleSystem& particle);

private:
    engine::Ref<engine::ParticleSystem> particleSystemPrefab;
    std::vector<engine::Ref<engine::ParticleSystem>> pooledObjects; // the free ones
};

/// Put on a pooled effect: returns it to the pool when it is switched off, e.g. after it has finished.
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
