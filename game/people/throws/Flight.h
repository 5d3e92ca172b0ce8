#pragma once

#include "engine/core/Vec.h"
#include "game/items/Forward.h"

#include <functional>

namespace VidorudIvode {

class BasketballRimController;

/// Thrown items in the air. Each flight runs on its item, so several may be under way.
class Flight {
public:
    static constexpr int kSortingOrder = 1500;

    /// Draws an item that is in a placement flight in front of everything in the room. `onLanded` also runs when a
    /// finger catches it.
    static void KeepInFront(ItemDraggable& item, std::function<void()> onLanded = {});
    static void FallToGround(ItemDraggable& ball, engine::Vec2 fallPosition, std::function<void()> onLanded = {});
    /// In an arc into the rim, then down to the floor. A speed of 0 or less means the ball's placement speed.
    static void ShootBallToTheRim(ItemDraggable& ball, BasketballRimController& rim, float speed);
};

} // namespace VidorudIvode
