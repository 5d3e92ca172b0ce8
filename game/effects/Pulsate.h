#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "engine/time/Ease.h"

#include <functional>
#include <optional>

namespace VidorudIvode {

/// Breathes: grows and shrinks a little around its size, also while the game's time stands still.
class Pulsate final : public engine::Component {
public:
    void StartPulsate(bool useDelay);
    void StartPulsateWithDelay() { StartPulsate(true); }
    void StopPulsate(); // back to its size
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

    float frequency = 5; // radians a second
    float amplitude = 0.1f;
    float delay = 0;
    bool autoStart = false;
    engine::Ref<engine::Object> pulsateContainer; // in place of its own object
    engine::RoutineId pulsatingCoroutine = 0;
    std::optional<engine::Vec3> initialScale; // once it has begun
    bool shouldPulsate = false;
    bool isPaused = false;
    double startTime = 0;
};

/// Swells once, to draw the eye. It takes its object to be of scale 1.
class PulsateOnceEffect final : public engine::Component {
public:
    using Callback = std::function<void()>;

    void PlayEffect(Callback onFinish = {}) { PlayEffect(defaultDuration, std::move(onFinish)); }
    void PlayEffect(float duration, Callback onFinish = {});
    void PlayEffect(float duration, float scaleMult, Callback onFinish = {}); // which stays for later ones
    void StopEffect();                                                        // where it is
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
