#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

namespace engine {

class SplineContainer;

ENGINE_ENUM(SplineLoop, Once, Repeat, PingPong)

/// The local axis that is aligned with the path; with None the object does not rotate.
ENGINE_ENUM(SplineAlignment, None, RightEnd, LeftEnd)

/// Moves its object along a spline at an even speed.
class SplineFollower final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    void Play();
    void Pause();
    bool IsPlaying() const { return isPlaying; }
    /// Rewinds to the start, and plays or stays paused.
    void Restart(bool plays);

    /// Completed passes, with their fraction: above 1 once it loops.
    float Time() const { return time; }
    void SetTime(float newTime);
    /// Where on the spline it is, 0 to 1.
    float Place() const;

    Ref<SplineContainer> container;
    int spline = 0;
    float seconds = 1; // duration of one pass
    float start = 0;   // added to the time
    SplineLoop loop = SplineLoop::Once;
    SplineAlignment alignment = SplineAlignment::None;

    void Started() override;
    void Update() override;

private:
    void Show();

    bool isPlaying = true;
    float time = 0;
};

} // namespace engine
