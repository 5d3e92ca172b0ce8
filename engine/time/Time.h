#pragma once

#include <cstdint>

namespace engine {

/// The clocks of the game. Its own stand still while a frame is worked out, so that a run can be
/// repeated; the device's does so once it is fixed.
class Time {
public:
    // Game time, in seconds: runs at the game's speed.
    static float Delta();
    static double Now();
    // The same without regard to the speed.
    static float UnscaledDelta();
    static float RealDelta(); // uncapped
    static double UnscaledNow();
    /// Since the start, uncapped: a long hitch counts in full.
    static double SinceStart();

    static float Scale();
    static void SetScale(float scale);
    static uint64_t Frame();

    /// How many frames the game wants in a second, where a display has more; 0: all of them.
    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);

    /// The longest step that one frame may take.
    static constexpr float kMaxDelta = 1.0f / 3.0f;
    static constexpr float kPhysicsStep = 1.0f / 50.0f;

    // The device's clock, in milliseconds.
    static int64_t Utc();       // since 1970
    static int64_t SinceBoot(); // sleep included
    /// Minutes that the device's zone is ahead of UTC at that moment.
    static int ZoneOffset(int64_t utc);

    /// Begins a frame.
    static void Step(double realSeconds);

    /// The device's clock moves with the game from here on, instead of by itself.
    static void FixDevice(int64_t utc, int zoneMinutes);
    static void SetDeviceUtc(int64_t utc);
};

} // namespace engine
