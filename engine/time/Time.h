#pragma once

#include <cstdint>

namespace engine {

/// The game's clocks. They are constant within a frame, so that a run can be repeated. So is the
/// device's clock once it is fixed.
class Time {
public:
    // Game time in seconds, affected by the time scale.
    static float Delta();
    static double Now();
    // The same, unaffected by the time scale.
    static float UnscaledDelta();
    static float RealDelta(); // uncapped
    static double UnscaledNow();
    /// Since the start, uncapped: a long hitch counts in full.
    static double SinceStart();

    static float Scale();
    static void SetScale(float scale);
    static uint64_t Frame();

    /// Frame-rate cap; 0 means the display's rate.
    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);

    /// Upper limit of a frame's delta time.
    static constexpr float kMaxDelta = 1.0f / 3.0f;
    static constexpr float kPhysicsStep = 1.0f / 50.0f;

    // The device's clock, in milliseconds.
    static int64_t Utc();       // since 1970
    static int64_t SinceBoot(); // sleep included
    /// Minutes that the device's zone is ahead of UTC at that moment.
    static int ZoneOffset(int64_t utc);

    /// Begins a frame.
    static void Step(double realSeconds);

    /// Replaces the device's clock with one that advances with the game's frames.
    static void FixDevice(int64_t utc, int zoneMinutes);
    static void SetDeviceUtc(int64_t utc);
};

} // namespace engine
