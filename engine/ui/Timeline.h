#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "engine/time/Curve.h"
#include "engine/time/KeyedCurve.h"

#include <vector>

namespace engine {

/// The property that a track animates: local position, rotation, scale, or the alpha of the object's renderer or canvas
/// group.
ENGINE_ENUM(TimelineValue, X, Y, Rotation, Scale, Alpha)

/// Keyframe animation of several objects on one clock.
class Timeline final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    /// Time of the last key.
    float Duration() const;

    float Time() const { return time; }
    void SetTime(float newTime) { time = newTime; }
    /// Applies all tracks at the current time, whether playing or not.
    void Evaluate();

    /// Plays from the current time to the end, or back to the start if `speed` is negative.
    void Play() { isPlaying = true; }
    void Stop() { isPlaying = false; }
    bool IsPlaying() const { return isPlaying; }
    float speed = 1;

    void Update() override;

private:
    struct Track {
        Ref<Object> object;
        TimelineValue value = TimelineValue::X;
        std::vector<CurveKey> keys;

        void Fields(FieldVisitor& f);
        void Show(float at);

    private:
        Curve curve; // built from the keys
    };

    std::vector<Track> tracks;
    float time = 0;
    bool isPlaying = false;
};

} // namespace engine
