#pragma once

#include "engine/render/Renderer.h"
#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode {

/// Animates the dots after the loading caption, which light up in turn. The caption itself stays as it is.
class LoadingTextController final : public engine::Component {
public:
    void ResetText();
    void StartTextAnimation();
    void StopTextAnimation() { StopAllRoutines(); }

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Routine AnimateDots();
    engine::Routine FadeDot(engine::Ref<engine::Renderer> dot, float from, float to, float duration);

    engine::Ref<engine::Renderer> loadingText;
    std::vector<engine::Ref<engine::Renderer>> loadingDots;
    float dotAppearDuration = 0.3f;
    float dotDisappearDuration = 0.3f;
};

} // namespace VidorudIvode
