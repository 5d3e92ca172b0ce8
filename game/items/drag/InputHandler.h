#pragma once

#include "engine/input/Pointer.h"

namespace VidorudIvode {

/// Tracks one finger. Keeps its last position once the touch has ended.
class InputHandler {
public:
    void SetTouchId(const engine::PointerEvent& event);
    void SetTouchIdOnly(int id) { touchId = id; }
    int GetTouchId() const { return touchId; }
    bool HasSameId(const engine::PointerEvent& event) const { return HasSameId(event.finger); }
    bool HasSameId(int id) const { return touchId == id; }
    const engine::PointerEvent& GetPointerEvent() const { return eventData; }

    engine::Vec2 GetScreenPos() const;
    engine::Vec2 GetWorldPos() const;
    /// Where the finger was when it was passed to SetTouchId.
    engine::Vec2 GetFirstWorldPos() const;

private:
    int touchId = 0;
    engine::PointerEvent eventData; // the event passed to SetTouchId
    mutable engine::Vec2 lastPosition;
};

} // namespace VidorudIvode
