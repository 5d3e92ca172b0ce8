/*
 * Keeps the game's clocks and serves the device's time. Step() opens a frame by adding the real
 * time to several counters, some of them capped or scaled; the getters only read them. The device
 * functions ask the system until FixDevice() is called, after which they answer from this state
 * instead.
 */
#include "engine/time/Time.h"

#include "engine/core/PerRun.h"

#include <algorithm>
#include <ctime>

namespace engine {

namespace {

int64_t Milliseconds(clockid_t clock)
{
    timespec now;
    clock_gettime(clock, &now);
    return int64_t(now.tv_sec) * 1000 + now.tv_nsec / 1'000'000;
}

struct TimeState {
    float delta = 0;
    float unscaledDelta = 0;
    float realDelta = 0;
    double now = 0;
    double unscaledNow = 0;
    double sinceStart = 0;
    float scale = 1;
    uint64_t frame = 0;
    int targetFrameRate = 0;

    bool deviceFixed = false;
    int64_t utcAtStart = 0; // the fixed clock's UTC when SinceStart() was 0
    int zoneMinutes = 0;

    // Rounds to the nearest millisecond: 0.0167 s gives 17.
    int64_t Passed() const { return static_cast<int64_t>(sinceStart * 1000 + 0.5); }
};
PerRun<TimeState> timeState;

} // namespace

float Time::Delta() { return timeState->delta; }
double Time::Now() { return timeState->now; }
float Time::UnscaledDelta() { return timeState->unscaledDelta; }
float Time::RealDelta() { return timeState->realDelta; }
double Time::UnscaledNow() { return timeState->unscaledNow; }
double Time::SinceStart() { return timeState->sinceStart; }
float Time::Scale() { return timeState->scale; }
// A negative scale becomes 0, so game time can stop but not run backwards.
void Time::SetScale(float scale) { timeState->scale = std::max(scale, 0.0f); }
uint64_t Time::Frame() { return timeState->frame; }
int Time::TargetFrameRate() { return timeState->targetFrameRate; }
void Time::SetTargetFrameRate(int framesPerSecond) { timeState->targetFrameRate = std::max(framesPerSecond, 0); }

void Time::Step(double realSeconds)
{
    TimeState& s = *timeState;
    ++s.frame;
    s.sinceStart += realSeconds;
    s.realDelta = static_cast<float>(realSeconds);
    // A hitch of 2 s leaves realDelta at 2 but unscaledDelta at 1/3. The scale comes after the
    // cap, so at scale 3 delta can still reach 1 s.
    s.unscaledDelta = static_cast<float>(std::clamp(realSeconds, 0.0, double(kMaxDelta)));
    s.delta = s.unscaledDelta * s.scale;
    s.unscaledNow += s.unscaledDelta;
    s.now += s.delta;
}

int64_t Time::Utc()
{
    return timeState->deviceFixed ? timeState->utcAtStart + timeState->Passed() : Milliseconds(CLOCK_REALTIME);
}

int64_t Time::SinceBoot()
{
    constexpr int64_t bootBeforeStart = 3'600'000; // a fixed device has been on for an hour
    return timeState->deviceFixed ? bootBeforeStart + timeState->Passed() : Milliseconds(CLOCK_BOOTTIME);
}

int Time::ZoneOffset(int64_t utc)
{
    if (timeState->deviceFixed)
        return timeState->zoneMinutes;
    const time_t seconds = utc / 1000;
    tm local;
    localtime_r(&seconds, &local);
    // tm_gmtoff is in seconds east of UTC: 7200 gives 120.
    return static_cast<int>(local.tm_gmtoff / 60);
}

void Time::FixDevice(int64_t utc, int zoneMinutes)
{
    timeState->deviceFixed = true;
    timeState->zoneMinutes = zoneMinutes;
    SetDeviceUtc(utc);
}

// Stores the offset from the frame clock: 1'000'000 set after 2500 ms is kept as 997'500, and
// Utc() adds the passed time again. SinceBoot() is not affected.
void Time::SetDeviceUtc(int64_t utc) { timeState->utcAtStart = utc - timeState->Passed(); }

} // namespace engine
