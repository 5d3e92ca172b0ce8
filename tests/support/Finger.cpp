/*
 * Plays the game with one finger, turning objects and world points into screen pixels and running
 * frames after each touch so that the game can react. Down, MoveTo and Up share the finger's last
 * pixel in at, so a touch must begin with Down. Lift leaves the item held and stores in grip where
 * it was touched; PutAt relies on both, and Carry joins the two.
 */
#include "tests/support/Finger.h"

#include "engine/input/Touches.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Object.h"
#include "engine/ui/UiRect.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "tests/support/Play.h"
#include "tests/support/Taps.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

using engine::Camera;
using engine::Screen;
using engine::Vec2;
using VidorudIvode::ItemDraggable;

namespace {

Vec2 Pixel(Vec2 point) { return Camera::Main()->WorldToScreen(point); }

} // namespace

Vec2 Finger::PixelOf(const engine::Object& object)
{
    if (const auto* rect = object.Get<engine::UiRect>()) {
        // The corners of a UI rectangle are used as pixels already, and the mean of two opposite
        // ones is its centre. Other objects go through the camera.
        const auto corners = rect->WorldCorners();
        return (corners[0] + corners[2]).XY() / 2;
    }
    return Pixel(PointOf(object));
}

Vec2 Finger::PointOf(const engine::Object& object)
{
    // An item is aimed at by the centre of its bounds, as its own position may lie elsewhere.
    if (const auto* item = object.Get<ItemDraggable>())
        return item->GetBoundsCollider()->GetCenterPos();
    const auto* collider = object.Get<engine::Collider>();
    return collider ? collider->Bounds().Center() : object.GetTransform().Position().XY();
}

void Finger::Tap(const engine::Object& object)
{
    if (!object.IsActive())
        throw std::runtime_error(object.Path() + " is not shown");
    if (!object.Get<engine::UiRect>())
        SwipeTo([&] { return PixelOf(object); });
    TapPixel(PixelOf(object));
}

// Takes a function because the target's pixel changes as the room scrolls. It stops once the
// target is in the middle half of the screen, or after 12 swipes without reporting a failure.
void Finger::SwipeTo(const std::function<Vec2()>& pixel)
{
    const Vec2 top{Screen::Size().x / 2, Screen::Size().y - 4};
    for (int swipe = 0; swipe < 12 && std::abs(pixel().x - top.x) > top.x / 2; ++swipe) {
        // Limits a swipe to 90% of half the width, so the finger stays on the screen. With a width
        // of 1000 and a target at 1400, it goes from 500 to 50.
        const float way = std::clamp(top.x - pixel().x, -top.x * 0.9f, top.x * 0.9f);
        Down(top);
        MoveTo(top + Vec2{way, 0}, 12);
        play.Frames(15); // a finger that has paused flings nothing
        Up();
    }
}

void Finger::TapPixel(Vec2 pixel)
{
    Down(pixel);
    Up();
    play.Frames(60);
}

void Finger::Lift(const ItemDraggable& item)
{
    SwipeTo([&] { return PixelOf(item.GetObject()); });
    const Vec2 size = item.GetBoundsCollider()->Get<engine::Collider>()->Bounds().Size();
    // Tries the centre, then points 35% of the size above, left, right and below, because
    // something else may take the touch at the centre.
    for (const Vec2 side : {Vec2{0, 0}, Vec2{0, 1}, Vec2{-1, 0}, Vec2{1, 0}, Vec2{0, -1}}) {
        const Vec2 point = PointOf(item.GetObject()) + side * size * 0.35f;
        Down(Pixel(point));
        // Holds the finger still for as long as a lift takes.
        play("step", "seconds", LiftSeconds());
        if (item.IsDragging()) {
            // The offset from the item's centre to the finger. PutAt adds it, so that the centre
            // and not the fingertip reaches the target.
            grip = point - PointOf(item.GetObject());
            return;
        }
        Up();
        play.Frames(60);
    }
    throw std::runtime_error(item.Name() + " cannot be lifted");
}

void Finger::PutAt(Vec2 point)
{
    // Far means outside the middle 40% of the width, from 0.3 to 0.7.
    const auto isFar = [&] { return std::abs(Pixel(point).x / Screen::Size().x - 0.5f) > 0.2f; };
    // Near the edge the room scrolls with every move. High up, the item touches nothing on its way.
    for (int frame = 0; frame < 300 && isFar(); ++frame) {
        const float side = Pixel(point).x < Screen::Size().x / 2 ? 0.04f : 0.96f;
        // The height alternates so that each frame brings a real move, which keeps the room
        // scrolling.
        MoveTo(Screen::Size() * Vec2{side, frame % 2 == 0 ? 0.8f : 0.79f}, 1);
    }
    for (int frame = 0; frame < 30; ++frame) // aims again in each frame, as the room may still scroll
        MoveTo(engine::Lerp(at, Pixel(point + grip), 0.3f), 1);
    Up();
    play.Frames(60);
}

void Finger::Carry(const ItemDraggable& item, Vec2 to)
{
    Lift(item);
    PutAt(to);
}

void Finger::PullOut(const engine::Object& widget, Vec2 to)
{
    Down(PixelOf(widget));
    // Leaves the widget sideways by 60 pixels before heading for the target, and rests there
    // before letting go.
    MoveTo(at - Vec2{60, 0}, 3);
    MoveTo(Pixel(to), 12);
    play.Frames(20);
    Up();
    play.Frames(60);
}

void Finger::Down(Vec2 pixel)
{
    engine::Touches::Down(0, at = pixel);
    play.Frames(2);
}

void Finger::MoveTo(Vec2 pixel, int frames)
{
    for (int left = frames; left > 0; --left) {
        // Dividing the rest by the frames left gives equal steps, and the last one divides by 1
        // and ends exactly on the pixel: 12 pixels in 3 frames are 4, 4 and 4.
        engine::Touches::Move(0, at += (pixel - at) / static_cast<float>(left));
        play.Frames(1);
    }
}

void Finger::Up()
{
    engine::Touches::Up(0, at);
    play.Frames(2);
}
