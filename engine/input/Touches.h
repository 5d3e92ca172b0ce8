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

/// The fingers of this frame. One that has left is listed once more, as ended.
class Touches {
public:
    static const std::vector<Touch>& Current();
    static const Touch* Find(int finger);
    /// The first finger, in the frame in which it goes down; else null.
    static const Touch* PrimaryPress();

    // From the device, at any time between frames. A press and its release reach the game in two
    // frames, however fast they come.
    static void Down(int finger, Vec2 position);
    static void Move(int finger, Vec2 position);
    static void Up(int finger, Vec2 position);
    /// The device takes the screen away: every finger leaves, and what it had still to tell is void.
    static void CancelAll();

    static void Step(); // begins the game's frame
};

} // namespace engine
