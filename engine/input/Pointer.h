#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"

namespace engine {

/// One finger, as the thing under it is told.
struct PointerEvent {
    int finger = 0;
    Vec2 position; // in pixels, from the bottom left
    Vec2 pressPosition;
    Vec2 delta;          // since the last frame
    Vec3 worldPoint;     // at the depth of what lies under the finger
    Ref<Object> pressed; // what got the press
    Ref<Object> under;   // what lies under the finger now
    bool dragging = false;
    bool cancelled = false; // in PointerUp: the device ended the touch, not the player
};

/// What a component implements to be touched: on an object with a collider, or with a rectangle
/// of the interface. A press goes to the topmost such object (all its targets hear of it); its
/// release goes there too, wherever the finger is by then.
class PointerTarget {
public:
    virtual void PointerDown(const PointerEvent&) {}
    virtual void PointerUp(const PointerEvent&) {}
    virtual void PointerClick(const PointerEvent&) {} // released on what was pressed, and not dragged
    virtual void PointerEnter(const PointerEvent&) {}
    virtual void PointerExit(const PointerEvent&) {} // also when the finger has left the screen

protected:
    ~PointerTarget() = default;
};

/// What a component implements to be dragged. A drag goes to the first object that has one, from
/// what lies under the press upwards. If that is not what got the press, the pressed one hears
/// PointerUp as the drag begins, and no click: so a button leaves drags to the list that it is in.
class DragTarget {
public:
    virtual void DragPossible(const PointerEvent&) {} // pressed where a drag would come here
    virtual void DragBegin(const PointerEvent&) {}    // moved by more than Pointers::kDragPixels
    virtual void Drag(const PointerEvent&) {}
    virtual void DragEnd(const PointerEvent&) {}

protected:
    ~DragTarget() = default;
};

/// Answers which object of its own lies topmost under a point of the screen, in pixels; none
/// where a finger reaches through to what lies behind.
using PointerSurface = Object* (*)(Vec2 pixel);

/// Who is under which finger.
class Pointers {
public:
    static void Step(); // once a frame, after Touches::Step
    /// Every finger leaves, here and now, and clicks nothing.
    static void CancelAll();

    /// Where fingers look for things before they reach the world: the frontmost surface first.
    static void AddSurface(PointerSurface surface);
    /// Which colliders of the world a finger finds: of those that lead to a target, the one whose
    /// object has the least z.
    static void SetLayers(uint32_t layers);

    static bool IsAnyPressed();
    /// The gesture goes on with another object: it gets what the first would have got.
    static void HandOver(int finger, Object& to);

    static constexpr float kDragPixels = 10; // on a screen of 1080 rows
};

} // namespace engine
