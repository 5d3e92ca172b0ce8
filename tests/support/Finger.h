#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"
#include "game/items/Forward.h"

#include <functional>

class Play;

/// Plays by touch alone: it swipes to what is out of view, and carries things along the screen's edge to scroll.
/// A gesture that fails throws, which ends the test there.
class Finger {
public:
    using Vec2 = engine::Vec2;

    explicit Finger(Play& play) : play(play) {}

    /// A widget, or something in the world, which is brought into view first.
    void Tap(const engine::Object& object);
    /// Swipes along the top of the screen until the pixel is near the middle, or as near as it gets.
    void SwipeTo(const std::function<Vec2()>& pixel);
    void TapPixel(Vec2 pixel);

    /// Takes the item by a part that nothing covers.
    void Lift(const VidorudIvode::ItemDraggable& item);
    /// Lets the lifted item go with its middle at that point of the world, and waits until it has landed.
    void PutAt(Vec2 point);
    void Carry(const VidorudIvode::ItemDraggable& item, Vec2 to);
    /// From a widget into the world.
    void PullOut(const engine::Object& widget, Vec2 to);

    /// The middle of its collider, or else its position.
    static Vec2 PointOf(const engine::Object& object);
    /// The same on the screen, for widgets too.
    static Vec2 PixelOf(const engine::Object& object);

private:
    void Down(Vec2 pixel);
    void MoveTo(Vec2 pixel, int frames);
    void Up();

    Play& play;
    Vec2 at;   // in pixels
    Vec2 grip; // from the lifted item's middle to the finger, in units
};
