#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

#include <string>

namespace engine {
class Text;
}

namespace Kivorra {

/// Measures the average frame rate over ten seconds and reports it to analytics, once per location and install.
/// While the developer console is open it shows the result on screen instead.
class SceneFPSTracker final : public engine::Component {
public:
    static constexpr float DEFAULT_DELAY = 5; // seconds

    void StartMeasuring(float delay = DEFAULT_DELAY) { StartRoutine(MeasureAfter(delay)); }
    void StartMeasuring(float delay, std::string location);
    void StopMeasuring(bool shouldTrack);

    engine::Event<int> FpsTracked;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void Destroyed() override;
    void Update() override;

private:
    engine::Routine MeasureAfter(float delay);
    void Report();
    engine::Routine ShowOnScreen(std::string message);
    std::string TrackingLocation() const;

    bool autoStart = true;
    std::string locationName = "default"; // "default" means the active scene's name

    bool measuringInProgress = false;
    int framesElapsed = 0;
    float measureTime = 0;
    engine::Ref<engine::Text> debugText;
};

} // namespace Kivorra
