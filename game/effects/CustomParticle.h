#pragma once

#include "engine/ui/UiImage.h"

#include <vector>

namespace VidorudIvode {

/// A star or a piece of confetti of the interface: grows, turns, and is gone again.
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
    engine::Vec2 rotationIntensityRange; // degrees a second, least and most
    engine::Vec2 sizeRange;
    engine::Vec2 lifetimeRange;
    std::vector<engine::Ref<engine::Sprite>> sprites;
    float turn = 0; // degrees a second, to the left
};

} // namespace VidorudIvode
