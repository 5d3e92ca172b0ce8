#pragma once

#include "engine/ui/UiImage.h"

#include <vector>

namespace VidorudIvode {

/// A UI particle, such as a star or confetti: scales in, spins, fades out and destroys itself.
class CustomParticle final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;
    void Update() override;

private:
    void FadeOut();

    float scaleInTime = 0;
    float fadeOutDuration = 0;
    engine::Ref<engine::UiImage> img;
    engine::Vec2 rotationIntensityRange; // degrees per second, min and max
    engine::Vec2 sizeRange;
    engine::Vec2 lifetimeRange;
    std::vector<engine::Ref<engine::Sprite>> sprites;
    float turn = 0; // degrees per second, counter-clockwise
};

} // namespace VidorudIvode
