#pragma once

#include "engine/core/Vec.h"

#include <vector>

namespace engine {

enum class TouchPhase { Began, Moved, Still, Ended, Cancelled };

/// A finger on the screen. The mouse is finger 0.
struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 position; // in pixels, from the bottom left
    Vec2 start;
};

/// The touches of this frame. A lifted finger is listed for one more frame, as Ended.
class Touches {
public:
    static const std::vector<Touch>& Current();
    static const Touch* Find(int finger);
    /// The first finger, in the frame in which it goes down; else null.
    static const Touch* PrimaryPress();

    // Input from the platform, at any time between frames. A press and its release are always delivered in separate
    // frames.
    static void Down(int finger, Vec2 position);
    static void Move(int finger, Vec2 position);
    static void Up(int finger, Vec2 position);
    /// Cancels all touches and discards queued input.
    static void CancelAll();

    static void Step(); // once per frame, before input is read
};

} // namespace engine
