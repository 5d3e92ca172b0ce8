#pragma once

namespace engine {

/// Runs one frame, from reading input to freeing destroyed objects.
class Frame {
public:
    static void Step(double realSeconds);
    /// App lifecycle notifications from the OS.
    static void Pause(bool paused);
    static void Focus(bool focused);
    /// Unloads all scenes. Call before the run ends.
    static void Quit();
};

} // namespace engine
