#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/text/Text.h"
#include "engine/ui/UiImage.h"

namespace VidorudIvode {

/// Base of blinking effects: blinks for a duration or until stopped, then hides the graphic.
class BlinkingEffectBase : public engine::Component {
public:
    void StartBlinking();
    void StopBlinking(); // fades out first
    void SetBlinking(bool blinking) { blinking ? StartBlinking() : StopBlinking(); }
    void InitFadeValues();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override { InitFadeValues(); }

protected:
    virtual engine::Renderer* Graphic() const = 0;
    /// Whether this duration value means that the blinking stops by itself.
    virtual bool HasEnd(float duration) const = 0;
    /// Length of the final fade-out as a fraction of a full one, given the current brightness.
    virtual float LastFadeShare(float brightness) const { return brightness; }
    void HideAtOnce();

private:
    void FadeIn();
    void FadeOut();
    void FadeTo(float alpha, float seconds, void (BlinkingEffectBase::*then)());
    void Hide();
    float Progress() const; // 0 at minAlpha, 1 at maxAlpha

    float blinkingDuration = 0;
    float blinkFrequency = 0; // period, in seconds
    float fadeInOutRatio = 0.5f;
    float maxAlpha = 1;
    float minAlpha = 0;
    int blinkingTweenId = -1;
    int fadeTweenId = -1;
    float fadeInDuration = 0;
    float fadeOutDuration = 0;
};

/// Blinks a world sprite. With a duration of 0 it blinks until stopped.
class FadeBlinkingEffect final : public BlinkingEffectBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    engine::Renderer* Graphic() const override { return spriteToFade.Get(); }
    bool HasEnd(float duration) const override { return duration > 0; }

private:
    engine::Ref<engine::SpriteRenderer> spriteToFade;
};

/// Blinks a UI graphic. With a duration of -1 it blinks until stopped.
class UiBlinkingEffectBase : public BlinkingEffectBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

protected:
    bool HasEnd(float duration) const override { return duration != -1; }

private:
    bool shouldBlinkOnStart = false;
};

class TMPFadeBlinkingEffect final : public UiBlinkingEffectBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    engine::Renderer* Graphic() const override { return textToFade.Get(); }

private:
    engine::Ref<engine::Text> textToFade;
};

class UiFadeBlinkingEffect final : public UiBlinkingEffectBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    engine::Renderer* Graphic() const override { return imageToFade.Get(); }

private:
    engine::Ref<engine::UiImage> imageToFade;
};

} // namespace VidorudIvode
