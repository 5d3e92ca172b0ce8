#pragma once

#include "engine/core/Rect.h"
#include "engine/core/Vec.h"
#include "engine/physics/Collider.h"
#include "game/items/Forward.h"

#include <optional>

/// Scrolls to the collider, and returns a point of the world at which a touch reaches it. None if it is switched off,
/// or if other things cover all of it.
std::optional<engine::Vec2> UncoveredPointOf(const engine::Collider& target);

/// A point of the view at which a touch reaches the thing or a part of it: the middle of its bounds, if possible.
std::optional<engine::Vec2> SeenPointOf(const engine::Object& thing, const engine::Rect& bounds);

/// Where a finger takes the item: its middle, if a touch reaches it there.
engine::Vec2 TouchPointOf(const VidorudIvode::ItemDraggable& item);

/// How long a finger rests on a thing to lift it.
double LiftSeconds();

/// True if a sound began in the last frame.
bool HasASoundJustBegun();

/// Hides what a tap has opened over the room, such as a lock's panel or a picture's large view.
void HideOpenPanel();
