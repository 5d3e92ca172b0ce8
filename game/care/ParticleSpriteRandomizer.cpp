/*
 * Swaps the pictures and the start size of a particle system while the game runs. Each path that
 * touches the size first goes through one cached read of the system's own size, so the original
 * can be put back however often it has been replaced.
 */
#include "game/care/ParticleSpriteRandomizer.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void ParticleSpriteRandomizer::Fields(engine::FieldVisitor& f)
{
    f("shouldRandomizeOnStart", shouldRandomizeOnStart);
    f("ps", ps);
    f("sprites", sprites);
}

void ParticleSpriteRandomizer::Validate()
{
    // Fills in a missing reference only; one that is already set is kept.
    if (!ps)
        ps = Get<engine::ParticleSystem>();
}

void ParticleSpriteRandomizer::Started()
{
    OriginalStartSize();
    if (shouldRandomizeOnStart && !sprites.empty())
        ConfigureTextureSheetAnimation(sprites);
}

void ParticleSpriteRandomizer::ConfigureTextureSheetAnimation(std::vector<engine::Ref<engine::Sprite>> newSprites)
{
    ps->SetPictures(std::move(newSprites), engine::ParticlePictures::OneAtRandom);
}

void ParticleSpriteRandomizer::InitCustomStartSize(std::optional<engine::NumberRange> size)
{
    // Must come before SetStartSize: on a first call this fills the cache, and a later read would
    // store the custom size as the original.
    const engine::NumberRange original = OriginalStartSize();
    ps->SetStartSize(size.value_or(original));
}

/// Cached lazily, because callers may come before Started.
engine::NumberRange ParticleSpriteRandomizer::OriginalStartSize()
{
    if (!originalStartSize)
        originalStartSize = ps->StartSize();
    return *originalStartSize;
}

} // namespace VidorudIvode
