#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "engine/time/Curve.h"
#include "engine/time/KeyedCurve.h"

#include <vector>

namespace engine {

/// What a timeline moves of an object: its place in its parent, its size, how visible its picture
/// or its group of the interface is.
ENGINE_ENUM(TimelineValue, X, Y, Rotation, Scale, Alpha)

/// Many things moved together after one clock.
class Timeline final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    /// Up to the last key.
    float Duration() const;

    float Time() const { return time; }
    void SetTime(float newTime) { time = newTime; }
    /// Puts everything where it is at the present time, whether it plays or not.
    void Evaluate();

    /// On from the present time to the end; at a speed below 0, back to the beginning.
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
        Curve curve; // through the keys
    };

    std::vector<Track> tracks;
    float time = 0;
    bool isPlaying = false;
};

} // namespace engine
