#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "engine/time/Ease.h"

#include <functional>
#include <optional>

namespace VidorudIvode {

/// Continuously grows and shrinks a little around its initial scale. Ignores the time scale.
class Pulsate final : public engine::Component {
public:
    void StartPulsate(bool useDelay);
    void StartPulsateWithDelay() { StartPulsate(true); }
    void StopPulsate(); // restores the initial scale
    void PausePulsate() { isPaused = true; }
    void UnpausePulsate();
    void ResetScaleStartPoint();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override { SetFrames(false); }
    void SwitchedOn() override;
    void SwitchedOff() override { Rest(); }
    void Update() override;

private:
    engine::Routine Begin(bool useDelay);
    void Rest();

    float frequency = 5; // radians per second
    float amplitude = 0.1f;
    float delay = 0;
    bool autoStart = false;
    engine::Ref<engine::Object> pulsateContainer; // optional: scaled instead of this object
    engine::RoutineId pulsatingCoroutine = 0;
    std::optional<engine::Vec3> initialScale; // set when it first starts
    bool shouldPulsate = false;
    bool isPaused = false;
    double startTime = 0;
};

/// Scales up and back once, to draw attention. Assumes that the target's scale is 1.
class PulsateOnceEffect final : public engine::Component {
public:
    using Callback = std::function<void()>;

    void PlayEffect(Callback onFinish = {}) { PlayEffect(defaultDuration, std::move(onFinish)); }
    void PlayEffect(float duration, Callback onFinish = {});
    void PlayEffect(float duration, float scaleMult, Callback onFinish = {}); // kept for later calls
    void StopEffect();                                                        // keeps the current scale
    bool IsEffectActive() const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void ScaleTo(float scale, float seconds, Callback then);

    float defaultDuration = 0.5f;
    float scaleMultiplier = 1.15f;
    engine::Ref<engine::Object> targetGO;
    engine::Ease curve = engine::Ease::OutQuad;
    int tweenId = -1;
};

} // namespace VidorudIvode
