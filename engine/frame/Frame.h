#pragma once

namespace engine {

/// One frame of the game, from the touches of the moment to what is destroyed at its end.
class Frame {
public:
    static void Step(double realSeconds);
    /// What a phone tells a game that it puts aside, or is done with.
    static void Pause(bool paused);
    static void Focus(bool focused);
    /// Ends all scenes; the run can end after it.
    static void Quit();
};

} // namespace engine
