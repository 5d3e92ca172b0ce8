/*
 * Blinks a graphic by chaining alpha fades: FadeIn ends in FadeOut and FadeOut in FadeIn, both
 * through FadeTo, which keeps one fade running at a time. StopBlinking breaks the chain with a
 * last fade that ends in Hide. The phase lengths come from InitFadeValues, which Created calls and
 * which must run before blinking starts. Subclasses supply the graphic and decide which durations
 * end by themselves.
 */
#include "game/effects/FadeBlinkingEffect.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"

using engine::Tween;

namespace VidorudIvode {

void BlinkingEffectBase::Fields(engine::FieldVisitor& f)
{
    f("blinkingDuration", blinkingDuration);
    f("blinkFrequency", blinkFrequency);
    f("fadeInOutRatio", fadeInOutRatio);
    f("maxAlpha", maxAlpha);
    f("minAlpha", minAlpha);
    f.Method("StartBlinking", this, &BlinkingEffectBase::StartBlinking);
    f.Method("StopBlinking", this, &BlinkingEffectBase::StopBlinking);
}

void BlinkingEffectBase::InitFadeValues()
{
    // The two phases add up to one period: a blinkFrequency of 2 with a ratio of 0.25 gives 0.5
    // seconds in and 1.5 seconds out.
    fadeInDuration = fadeInOutRatio * blinkFrequency;
    fadeOutDuration = (1 - fadeInOutRatio) * blinkFrequency;
}

void BlinkingEffectBase::StartBlinking()
{
    if (!Graphic())
        return;
    // A timer left from an earlier start would cut the new blinking short.
    Tween::Cancel(blinkingTweenId);
    // Hide switches the object off at the end of a run, so it has to be switched on again here.
    Graphic()->GetObject().SetActive(true);
    FadeIn();
    if (HasEnd(blinkingDuration))
        blinkingTweenId = Tween::Call(*this, blinkingDuration, [this] { StopBlinking(); });
}

void BlinkingEffectBase::StopBlinking()
{
    Tween::Cancel(blinkingTweenId);
    // With the default share, stopping at brightness 0.4 takes 0.4 of fadeOutDuration, which keeps
    // the usual fading speed.
    FadeTo(minAlpha, fadeOutDuration * LastFadeShare(Progress()), &BlinkingEffectBase::Hide);
}

// Starts from the current brightness: at 0.75 only a quarter of fadeInDuration is left, so a
// restart halfway neither jumps nor slows down.
void BlinkingEffectBase::FadeIn() { FadeTo(maxAlpha, fadeInDuration * (1 - Progress()), &BlinkingEffectBase::FadeOut); }
void BlinkingEffectBase::FadeOut() { FadeTo(minAlpha, fadeOutDuration, &BlinkingEffectBase::FadeIn); }

void BlinkingEffectBase::FadeTo(float alpha, float seconds, void (BlinkingEffectBase::*then)())
{
    Tween::Cancel(fadeTweenId);
    if (!Graphic())
        return;
    const auto show = [this](float now) {
        // Asked for again at each step, because the graphic may disappear while the fade runs.
        if (engine::Renderer* graphic = Graphic())
            graphic->SetColor(graphic->GetColor().WithAlpha(now));
    };
    fadeTweenId = Tween::Value(*this, Graphic()->GetColor().a, alpha, seconds, show).OnComplete([this, then] {
        (this->*then)();
    });
}

void BlinkingEffectBase::Hide()
{
    if (Graphic())
        Graphic()->GetObject().SetActive(false);
}

void BlinkingEffectBase::HideAtOnce()
{
    if (engine::Renderer* graphic = Graphic())
        graphic->SetColor(graphic->GetColor().WithAlpha(minAlpha));
    Hide();
}

float BlinkingEffectBase::Progress() const
{
    const engine::Renderer* graphic = Graphic();
    // Equal alphas would divide by zero; they count as progress 0.
    return graphic && minAlpha != maxAlpha ? engine::Clamp01((graphic->GetColor().a - minAlpha) / (maxAlpha - minAlpha))
                                           : 0;
}

void FadeBlinkingEffect::Fields(engine::FieldVisitor& f)
{
    f("spriteToFade", spriteToFade);
    BlinkingEffectBase::Fields(f);
}

void FadeBlinkingEffect::Created()
{
    BlinkingEffectBase::Created();
    HideAtOnce();
}

void UiBlinkingEffectBase::Fields(engine::FieldVisitor& f)
{
    BlinkingEffectBase::Fields(f);
    f("shouldBlinkOnStart", shouldBlinkOnStart);
}

void UiBlinkingEffectBase::Started()
{
    if (shouldBlinkOnStart)
        StartBlinking();
}

void TMPFadeBlinkingEffect::Fields(engine::FieldVisitor& f)
{
    f("textToFade", textToFade);
    UiBlinkingEffectBase::Fields(f);
}

void UiFadeBlinkingEffect::Fields(engine::FieldVisitor& f)
{
    f("imageToFade", imageToFade);
    UiBlinkingEffectBase::Fields(f);
}

} // namespace VidorudIvode
