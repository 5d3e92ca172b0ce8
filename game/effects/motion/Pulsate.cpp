/*
 * Draws attention to an object by changing its scale, in a steady wave or in a single beat. For
 * the wave, the Begin routine waits out the delay, stores the resting scale and turns on frame
 * updates; Update then computes the scale from the time since startTime, and Rest turns the
 * updates off and puts the scale back. The single beat needs no updates: PlayEffect chains two
 * tweens, up and back, under one tween id.
 */
#include "game/effects/motion/Pulsate.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"

#include <cmath>

using engine::Time;
using engine::Tween;

namespace VidorudIvode {

void Pulsate::Fields(engine::FieldVisitor& f)
{
    f("frequency", frequency);
    f("amplitude", amplitude);
    f("delay", delay);
    f("autoStart", autoStart);
    f("pulsateContainer", pulsateContainer);
    f.Method("StartPulsateWithDelay", this, &Pulsate::StartPulsateWithDelay);
    f.Method("StopPulsate", this, &Pulsate::StopPulsate);
}

void Pulsate::SwitchedOn()
{
    if (autoStart)
        StartPulsate(true);
}

void Pulsate::StartPulsate(bool useDelay)
{
    if (!shouldPulsate)
        pulsatingCoroutine = StartRoutine(Begin(useDelay));
}

engine::Routine Pulsate::Begin(bool useDelay)
{
    if (useDelay)
        co_await engine::Seconds(delay);
    if (!pulsateContainer)
        pulsateContainer = GetObject();
    // Taken once and kept, so later starts pulse around the same scale.
    if (!initialScale)
        initialScale = pulsateContainer->GetTransform().LocalScale();
    // The sine then starts from 0, and the first frame continues from the resting scale without a
    // jump.
    ResetScaleStartPoint();
    shouldPulsate = true;
    SetFrames(true);
}

void Pulsate::Update()
{
    if (isPaused || !pulsateContainer)
        return;
    // The subtraction is done in double and narrowed afterwards, which keeps the wave smooth when
    // the clock has grown large.
    const auto wave = static_cast<float>(std::sin(frequency * (Time::UnscaledNow() - startTime)));
    // With an amplitude of 0.1 the factor runs between 0.9 and 1.1. It multiplies the stored
    // scale, not the current one, so nothing adds up over the frames.
    pulsateContainer->GetTransform().SetLocalScale(*initialScale * (1 + amplitude * wave));
}

void Pulsate::StopPulsate()
{
    if (!shouldPulsate)
        return;
    StopRoutine(pulsatingCoroutine);
    Rest();
}

void Pulsate::Rest()
{
    shouldPulsate = false;
    SetFrames(false);
    if (initialScale && pulsateContainer)
        pulsateContainer->GetTransform().SetLocalScale(*initialScale);
}

void Pulsate::UnpausePulsate()
{
    isPaused = false;
    // Starts a fresh wave from the resting scale instead of going on from the held one.
    ResetScaleStartPoint();
}

void Pulsate::ResetScaleStartPoint() { startTime = Time::UnscaledNow(); }

void PulsateOnceEffect::Fields(engine::FieldVisitor& f)
{
    f("defaultDuration", defaultDuration);
    f("scaleMultiplier", scaleMultiplier);
    f("targetGO", targetGO);
    f("curve", curve);
    f.Getter("IsEffectActive", this, &PulsateOnceEffect::IsEffectActive);
}

void PulsateOnceEffect::Validate()
{
    if (!targetGO)
        targetGO = GetObject();
}

void PulsateOnceEffect::PlayEffect(float duration, float scaleMult, Callback onFinish)
{
    scaleMultiplier = scaleMult;
    PlayEffect(duration, std::move(onFinish));
}

void PulsateOnceEffect::PlayEffect(float duration, Callback onFinish)
{
    StopEffect();
    // A duration of 0.5 gives 0.25 seconds up and 0.25 back. `onFinish` goes to the second half,
    // so stopping during either half drops it.
    ScaleTo(scaleMultiplier, duration / 2, [self = engine::Ref(this), duration, onFinish = std::move(onFinish)] {
        // The effect may be gone by the time the first half ends. ScaleTo stores the new tween's
        // id, which lets StopEffect cancel the way back too.
        if (self)
            self->ScaleTo(1, duration / 2, onFinish);
    });
}

void PulsateOnceEffect::ScaleTo(float scale, float seconds, Callback then)
{
    if (targetGO)
        tweenId = Tween::Scale(*targetGO, {scale, scale, scale}, seconds).Ease(curve).OnComplete(std::move(then));
}

void PulsateOnceEffect::StopEffect() { Tween::Cancel(tweenId); }
bool PulsateOnceEffect::IsEffectActive() const { return Tween::IsRunning(tweenId); }

} // namespace VidorudIvode
