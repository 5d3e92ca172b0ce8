#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"

namespace engine {

/// State of one finger, passed to pointer and drag handlers.
struct PointerEvent {
    int finger = 0;
    Vec2 position; // in pixels, from the bottom left
    Vec2 pressPosition;
    Vec2 delta;          // since the last frame
    Vec3 worldPoint;     // at the depth of the object under the finger
    Ref<Object> pressed; // the object that received PointerDown
    Ref<Object> under;   // the object under the finger now
    bool dragging = false;
    bool cancelled = false; // in PointerUp: the OS cancelled the touch
};

/// Interface for components that receive touches; the object needs a collider or a UI rect.
/// A press goes to all targets on the topmost such object.
/// The release goes to the same object, wherever the finger is by then.
class PointerTarget {
public:
    virtual void PointerDown(const PointerEvent&) {}
    virtual void PointerUp(const PointerEvent&) {}
    virtual void PointerClick(const PointerEvent&) {} // released on the pressed object without a drag
    virtual void PointerEnter(const PointerEvent&) {}
    virtual void PointerExit(const PointerEvent&) {} // also when the finger is lifted

protected:
    ~PointerTarget() = default;
};

/// Interface for components that receive drags. A drag goes to the nearest DragTarget at or above the hit object. If
/// another object received the press, that one gets PointerUp when the drag begins, and no click. This lets a list
/// scroll when a button in it is dragged.
class DragTarget {
public:
    virtual void DragPossible(const PointerEvent&) {} // on press, before any movement
    virtual void DragBegin(const PointerEvent&) {}    // moved by more than Pointers::kDragPixels
    virtual void Drag(const PointerEvent&) {}
    virtual void DragEnd(const PointerEvent&) {}

protected:
    ~DragTarget() = default;
};

/// Hit test for one input layer. Returns its topmost object at a screen pixel, or null to pass the touch on to the
/// layers behind.
using PointerSurface = Object* (*)(Vec2 pixel);

/// Dispatches touches to PointerTarget and DragTarget components.
class Pointers {
public:
    static void Step(); // once a frame, after Touches::Step
    /// Releases all fingers immediately, without clicks.
    static void CancelAll();

    /// Adds a hit test that runs before the world's colliders. Add the frontmost surface first.
    static void AddSurface(PointerSurface surface);
    /// Layer mask for hit-testing world colliders. Among the colliders that have a target, the one whose picture is in
    /// front at the point wins, and where none is drawn the one whose object has the lowest z.
    static void SetLayers(uint32_t layers);

    /// Whether a touch on the object's collider reaches it, or an object above it in the tree.
    static bool TakesTouches(Object& object);

    static bool IsAnyPressed();
    /// Redirects the rest of a finger's gesture to another object.
    static void HandOver(int finger, Object& to);

    static constexpr float kDragPixels = 27; // on a screen of 1080 rows: a child's tap slips
};

} // namespace engine
