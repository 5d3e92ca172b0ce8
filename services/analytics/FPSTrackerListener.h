#pragma once

#include "engine/core/Ref.h"
#include "services/devtools/fps/FPSTrackerController.h"

#include <vector>

namespace Kivorra::RuvuDiverPackage {

/// Tracks one "fps" event for each mark that the server's rule lists under "tracked_on".
class FPSTrackerListener final : public engine::Referable, public IFPSTrackerListener {
public:
    static void Init();

    bool CanSendEvent() const override { return currentlyTrackedIndex < trackedOn.size(); }
    void Track(int second, int totalFps, int minuteFps) override;

private:
    void LoadMarks();

    std::vector<int> trackedOn; // seconds
    size_t currentlyTrackedIndex = 0;
};

} // namespace Kivorra::RuvuDiverPackage
