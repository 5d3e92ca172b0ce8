#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/time/Ease.h"

#include <functional>

namespace VidorudIvode {

/// Fades a sprite in or out. The duration is scaled by the alpha distance.
class FadeEffect final : public engine::Component {
public:
    using Callback = std::function<void()>;

    void SetEffectActiveState(bool fadeIn, Callback onFinish = {})
    {
        SetEffectActiveState(fadeIn, animationDuration, std::move(onFinish));
    }
    void SetEffectActiveState(bool fadeIn, float duration, Callback onFinish = {});
    void FadeIn(float duration, Callback onFinish = {}) { AnimateFade(fadeInAlpha, duration, std::move(onFinish)); }
    void FadeOut(float duration, Callback onFinish = {}) { AnimateFade(fadeOutAlpha, duration, std::move(onFinish)); }
    /// Keeps the current alpha; the callback is not called.
    void CancelEffect();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void AnimateFade(float targetAlpha, float duration, Callback onFinish);

    float animationDuration = 1;
    engine::Ease tweenType = engine::Ease::Linear;
    float fadeOutAlpha = 0;
    float fadeInAlpha = 1;
    engine::Ref<engine::SpriteRenderer> sr;
    int tweenId = -1;
};

} // namespace VidorudIvode
