#pragma once

#include "engine/core/Color.h"
#include "services/devtools/console/DevOverlay.h"

#include <vector>

namespace Kivorra {

/// A frame-rate label and a bar for each of the last frames. Add it to any scene: it moves to an object of its own,
/// which stays for the whole run. A press in the top left corner hides or shows the bars.
class PerformanceMonitor final : public DevOverlay {
public:
    float Fps() const { return fps; }
    bool AreBarsShown() const { return areBarsShown; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    void Draw() override;
    void DrawBars() const;

    float maxDeltaTime = 0.1f; // the frame time that fills a bar
    float fpsUpdateRate = 1;   // per second
    int maxMsCount = 300;      // bars
    engine::Color backgroundColor{0, 0, 0, 0.2f};

    bool created = false;
    std::vector<float> frameTimes; // a ring; the oldest is at msCount
    size_t msCount = 0;
    int frames = 0;
    float time = 0;
    float fps = 0;
    bool areBarsShown = true;
};

} // namespace Kivorra
