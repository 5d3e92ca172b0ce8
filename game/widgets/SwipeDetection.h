#pragma once

#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

#include <cmath>

namespace VidorudIvode {

/// Base for components that react to swipes: turns the end of a drag into one of four directions.
class SwipeDetection : public engine::Component, public engine::DragTarget {
public:
    enum class SwipeDirection { Up = 0, Down = 1, Right = 2, Left = 3 };

    void DragEnd(const engine::PointerEvent& event) override
    {
        using enum SwipeDirection;
        const engine::Vec2 way = event.position - event.pressPosition;
        if (std::abs(way.x) > std::abs(way.y))
            OnSwipe(way.x > 0 ? Right : Left, event);
        else
            OnSwipe(way.y > 0 ? Up : Down, event);
    }

protected:
    virtual void OnSwipe(SwipeDirection, const engine::PointerEvent&) {}
};

} // namespace VidorudIvode
