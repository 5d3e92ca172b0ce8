#pragma once

#include "engine/particles/ParticleSystem.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

/// Replaces a particle system's sprites, of which each particle picks one at random, and its start size.
class ParticleSpriteRandomizer final : public engine::Component {
public:
    void ConfigureTextureSheetAnimation(std::vector<engine::Ref<engine::Sprite>> newSprites);
    /// An empty size restores the original.
    void InitCustomStartSize(std::optional<engine::NumberRange> size);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    engine::NumberRange OriginalStartSize();

    bool shouldRandomizeOnStart = false;
    engine::Ref<engine::ParticleSystem> ps;
    std::vector<engine::Ref<engine::Sprite>> sprites;
    std::optional<engine::NumberRange> originalStartSize;
};

} // namespace VidorudIvode
