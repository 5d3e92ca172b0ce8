#pragma once

#include "engine/core/Event.h"

#include <cstdint>
#include <memory>

namespace Kivorra {

/// The analytics side of the per-minute frame rate.
class IFPSTrackerListener {
public:
    virtual ~IFPSTrackerListener() = default;
    virtual bool CanSendEvent() const = 0;
    virtual void Track(int second, int totalFps, int minuteFps) = 0;
};

/// Reports the average frame rate after each minute of the run: since launch, and over that minute.
class FPSTrackerController {
public:
    static void Init();
    static void Update();
    /// Only the first listener is kept.
    static void SetFpsTracker(std::unique_ptr<IFPSTrackerListener> tracker);

    /// Minutes passed, average since launch, average of the last minute.
    static engine::Event<int64_t, int, int>& FpsTracked();
    static int64_t MinutesPassed();
    static int LastTotalFps();
    static int LastMinuteFps();
};

} // namespace Kivorra
