#pragma once

#include <deque>

namespace engine {
class FieldVisitor;
}

namespace VidorudIvode {

/// The horizontal speed of something that is dragged: averaged over a short time, then smoothed.
class SpeedMeter {
public:
    /// Takes the position of this moment.
    void Measure(float positionX);
    void Reset();

    // In units a second, at most 30.
    float ClampedSpeed() const { return clampSpeed; }
    float SmoothedSpeed() const { return currentSmoothedSpeed; }

    /// Its owner lists these among its own fields.
    void Fields(engine::FieldVisitor& f);

private:
    struct PositionRecord {
        float positionX;
        double time;
    };

    float smoothingSpeed = 5;
    float averagingPeriod = 0.5f;

    float currentSmoothedSpeed = 0;
    float clampSpeed = 0;
    std::deque<PositionRecord> positionHistory;
};

} // namespace VidorudIvode
