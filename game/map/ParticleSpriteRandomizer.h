#pragma once

#include "engine/particles/ParticleSystem.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

/// Gives an effect other pictures, of which each particle shows any one, and another size.
class ParticleSpriteRandomizer final : public engine::Component {
public:
    void ConfigureTextureSheetAnimation(std::vector<engine::Ref<engine::Sprite>> newSprites);
    /// None: the size that it had at first.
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
