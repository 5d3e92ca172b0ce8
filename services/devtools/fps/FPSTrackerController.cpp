/*
 * Sums up unscaled frame times and closes a minute whenever the total passes the next multiple of
 * 60 seconds. Update has to run once per frame; it stores both averages, raises the event and then
 * informs the tracker. The static methods share one state, held per run.
 */
#include "services/devtools/fps/FPSTrackerController.h"

#include "engine/core/PerRun.h"
#include "services/base/TimeUtils.h"

#include <cmath>

namespace Kivorra {

namespace {

constexpr int SECONDS_IN_MINUTE = 60;

struct FrameCount {
    int64_t frames = 0;
    double time = 0;

    void Add(double deltaTime)
    {
        ++frames;
        time += deltaTime;
    }
    // 3570 frames in 60 s are 59.5 and give 60; 3510 are 58.5 and give 58. The time must be above
    // zero.
    int Average() const { return static_cast<int>(std::nearbyint(double(frames) / time)); } // halves to even
};

struct State {
    FrameCount total;
    FrameCount lastMinute;
    int64_t minutesPassed = 0;
    int lastTotalFps = 0;
    int lastMinuteFps = 0;
    std::unique_ptr<IFPSTrackerListener> fpsTracker;
    engine::Event<int64_t, int, int> fpsTracked;
};
engine::PerRun<State> state;

} // namespace

void FPSTrackerController::Init() { state->total = state->lastMinute = {}; }

void FPSTrackerController::Update()
{
    State& s = *state;
    const double deltaTime = Utils::TimeUtils::UnscaledDeltaTime();
    s.total.Add(deltaTime);
    s.lastMinute.Add(deltaTime);
    // Compared with the total time, so a late frame doesn't shift later minutes: after closing at
    // 60.02 s the next limit is still 120 s.
    if (s.total.time < double((s.minutesPassed + 1) * SECONDS_IN_MINUTE))
        return;
    ++s.minutesPassed;
    s.lastTotalFps = s.total.Average();
    // Reads the minute and empties it in one step, so the next one starts from zero.
    s.lastMinuteFps = std::exchange(s.lastMinute, {}).Average();
    // Raised after the values are stored, so a listener that calls the getters sees the new
    // minute.
    s.fpsTracked(s.minutesPassed, s.lastTotalFps, s.lastMinuteFps);
    // The tracker is given seconds, not minutes: 180 after the third.
    if (s.fpsTracker && s.fpsTracker->CanSendEvent())
        s.fpsTracker->Track(static_cast<int>(s.minutesPassed * SECONDS_IN_MINUTE), s.lastTotalFps, s.lastMinuteFps);
}

void FPSTrackerController::SetFpsTracker(std::unique_ptr<IFPSTrackerListener> tracker)
{
    // A later tracker is destroyed with the parameter.
    if (!state->fpsTracker)
        state->fpsTracker = std::move(tracker);
}

engine::Event<int64_t, int, int>& FPSTrackerController::FpsTracked() { return state->fpsTracked; }
int64_t FPSTrackerController::MinutesPassed() { return state->minutesPassed; }
int FPSTrackerController::LastTotalFps() { return state->lastTotalFps; }
int FPSTrackerController::LastMinuteFps() { return state->lastMinuteFps; }

} // namespace Kivorra
