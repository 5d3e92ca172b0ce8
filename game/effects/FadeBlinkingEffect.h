#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/text/Text.h"
#include "engine/ui/UiImage.h"

namespace VidorudIvode {

/// Blinks for a while, or until it is told to stop; hidden else.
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
    /// It ends when the duration is over.
    virtual bool HasEnd(float duration) const = 0;
    /// The share of a whole fade that the last one takes, from that brightness.
    virtual float LastFadeShare(float brightness) const { return brightness; }
    void HideAtOnce();

private:
    void FadeIn();
    void FadeOut();
    void FadeTo(float alpha, float seconds, void (BlinkingEffectBase::*then)());
    void Hide();
    float Progress() const; // from the least to the most visible, 0 to 1

    float blinkingDuration = 0;
    float blinkFrequency = 0; // seconds from one blink to the next
    float fadeInOutRatio = 0.5f;
    float maxAlpha = 1;
    float minAlpha = 0;
    int blinkingTweenId = -1;
    int fadeTweenId = -1;
    float fadeInDuration = 0;
    float fadeOutDuration = 0;
};

/// A picture in the world. Without a duration it blinks until it is stopped.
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

/// Something of the interface. With a duration of -1 it blinks until it is stopped.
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
