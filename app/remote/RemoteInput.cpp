/*
 * Plays the part of the player's fingers and keyboard. Points arrive in pixels from the top left
 * and are flipped by PointAt before they reach Touches. Touch passes on a single event and leaves
 * the stepping to the client, while Tap and Drag run a whole gesture, frames included, and reply
 * with the time at its end.
 */
#include "app/remote/Remote.h"

#include "engine/devgui/DevGui.h"
#include "engine/input/Touches.h"
#include "engine/render/Screen.h"

#include <algorithm>
#include <cmath>
#include <optional>

using namespace engine;

namespace town {

namespace {

// The finger stays down for about 0.07 seconds.
constexpr int kTapFrames = 4;
// Equals 60 seconds. The hold and the movement of a drag are each checked against it.
constexpr int kMostFrames = 60 * 60;

/// The remote's y axis points down, the game's up.
std::optional<Vec2> PointAt(Node x, Node y)
{
    if (!x.IsNumber() || !y.IsNumber())
        return std::nullopt;
    // On a screen 720 pixels high, a y of 100 in the request becomes 620.
    return Vec2{static_cast<float>(x.Number()), Screen::Size().y - static_cast<float>(y.Number())};
}

} // namespace

void Remote::Touch(Node request, Reply& reply)
{
    const auto at = PointAt(request["x"], request["y"]);
    if (!at)
        return reply.Fail("\"touch\" needs \"x\" and \"y\"");
    const int finger = static_cast<int>(request["finger"].Whole());
    const std::string_view phase = request["phase"].Text();
    if (phase == "down")
        Touches::Down(finger, *at);
    else if (phase == "move")
        Touches::Move(finger, *at);
    else if (phase == "up")
        Touches::Up(finger, *at);
    else
        reply.Fail("\"phase\" must be \"down\", \"move\" or \"up\"");
}

void Remote::Tap(Node request, Reply& reply)
{
    const auto at = PointAt(request["x"], request["y"]);
    if (!at)
        return reply.Fail("\"tap\" needs \"x\" and \"y\"");
    const int finger = static_cast<int>(request["finger"].Whole());
    Touches::Down(finger, *at);
    Frames(kTapFrames);
    Touches::Up(finger, *at);
    // One more frame lets the game run with the finger lifted before the reply is sent.
    Frames(1);
    TellTime(reply);
}

void Remote::Drag(Node request, Reply& reply)
{
    const auto from = PointAt(request["from"][0], request["from"][1]);
    const auto to = PointAt(request["to"][0], request["to"][1]);
    const double hold = std::round(request["hold"].Number(0) * kFramesPerSecond);
    // At least one move, even for zero or negative seconds, so that the loop below runs and never
    // divides by zero. Without "seconds" there are 30 moves, and the whole drag takes 32 frames:
    // one after the touch, 30 moving and one after the release.
    const double moves = std::max(std::round(request["seconds"].Number(0.5) * kFramesPerSecond), 1.0);
    if (!from || !to || !(hold >= 0 && hold <= kMostFrames) || !(moves <= kMostFrames))
        return reply.Fail("\"drag\" needs \"from\" and \"to\" as [x,y]; \"hold\" and \"seconds\" are at most 60");
    const int finger = static_cast<int>(request["finger"].Whole());
    Touches::Down(finger, *from);
    Frames(1 + static_cast<int>(hold));
    for (int i = 1; i <= static_cast<int>(moves); ++i) {
        // The last step has i equal to moves and so reaches the target. The 15th of 30 moves is
        // halfway.
        Touches::Move(finger, Lerp(*from, *to, static_cast<float>(i / moves)));
        Frames(1);
    }
    Touches::Up(finger, *to);
    Frames(1);
    TellTime(reply);
}

void Remote::Type(Node request, Reply& reply)
{
    if (!DevGui::IsTyping())
        return reply.Fail("no text field has the focus");
    DevGui::Type(request["text"].Text());
}

} // namespace town
