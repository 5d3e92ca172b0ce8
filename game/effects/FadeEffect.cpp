/*
 * Fades a sprite's alpha towards a target with a single tween. The public fade calls all end in
 * AnimateFade, which cancels the running fade first, so a replaced fade never reports its end.
 */
#include "game/effects/FadeEffect.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"

#include <cmath>

using engine::Tween;

namespace VidorudIvode {

void FadeEffect::Fields(engine::FieldVisitor& f)
{
    f("animationDuration", animationDuration);
    f("tweenType", tweenType);
    f("fadeOutAlpha", fadeOutAlpha);
    f("fadeInAlpha", fadeInAlpha);
    f("sr", sr);
}

void FadeEffect::Validate()
{
    if (!sr)
        sr = Get<engine::SpriteRenderer>();
}

void FadeEffect::SetEffectActiveState(bool fadeIn, float duration, Callback onFinish)
{
    AnimateFade(fadeIn ? fadeInAlpha : fadeOutAlpha, duration, std::move(onFinish));
}

void FadeEffect::CancelEffect() { Tween::Cancel(tweenId); }

void FadeEffect::AnimateFade(float targetAlpha, float duration, Callback onFinish)
{
    CancelEffect();
    if (!sr)
        return;
    const auto show = [sprite = sr](float alpha) {
        if (sprite)
            sprite->SetColor(sprite->GetColor().WithAlpha(alpha));
    };
    // A zero duration needs no tween: the alpha is set and onFinish runs before this call returns.
    if (duration == 0) {
        show(targetAlpha);
        if (onFinish)
            onFinish();
        return;
    }
    // From 0.5 to 1 with a duration of 2 takes 1 second. If the alpha is already right, the full
    // duration still passes before onFinish.
    const float from = sr->GetColor().a, way = std::abs(targetAlpha - from);
    tweenId = Tween::Value(*this, from, targetAlpha, way == 0 ? duration : way * duration, show)
                  .Ease(tweenType)
                  .OnComplete(std::move(onFinish));
}

} // namespace VidorudIvode
