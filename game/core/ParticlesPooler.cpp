/*
 * Hands out switched-off particle effects and takes them back into a list that holds the free
 * ones. GetPooledObject takes an effect out of the list; ParticlesPoolerHelper puts it back from
 * SwitchedOff, so switching the effect off is enough to return it.
 */
#include "game/core/ParticlesPooler.h"

#include "engine/core/Lists.h"
#include "game/core/CollectionExtensions.h"

using engine::ParticleSystem;

namespace VidorudIvode {

void ParticlesPooler::Fields(engine::FieldVisitor& f) { f("particleSystemPrefab", particleSystemPrefab); }

ParticleSystem& ParticlesPooler::GetPooledObject()
{
    // Must come first: isIdle dereferences each entry, and an empty one would break it.
    ListExtensions::RemoveEmptyValues(pooledObjects);
    const auto isIdle = [](const auto& particle) { return !particle->GetObject().IsActiveItself(); };
    const auto idle = std::ranges::find_if(pooledObjects, isIdle);
    ParticleSystem& particle = idle == pooledObjects.end() ? Copy(*particleSystemPrefab) : **idle;
    particle.GetObject().SetActive(false);
    particle.GetTransform().SetLocalScale(particleSystemPrefab->GetTransform().LocalScale());
    std::erase(pooledObjects, &particle); // switching a new one off has just added it to the pool
    return particle;
}

void ParticlesPooler::ReturnToPool(ParticleSystem& particle)
{
    particle.GetObject().SetActive(false);
    // SetActive(false) above can re-enter this method through the helper, so the effect may
    // already be listed; a second entry could hand it out twice.
    engine::AddOnce(pooledObjects, particle);
}

void ParticlesPoolerHelper::Fields(engine::FieldVisitor& f)
{
    f("particlesPooler", particlesPooler);
    f("particle", particle);
}

void ParticlesPoolerHelper::Validate()
{
    if (!particle)
        particle = GetInParents<ParticleSystem>();
}

void ParticlesPoolerHelper::SwitchedOff()
{
    if (particlesPooler && particle && !IsBeingDestroyed())
        particlesPooler->ReturnToPool(*particle);
}

} // namespace VidorudIvode
