#pragma once

#include "engine/core/Vec.h"
#include "engine/physics/Collider.h"

#include <optional>

/// Scrolls to the collider, and returns a point of the world at which a touch reaches it. None if it is switched off,
/// or if other things cover all of it.
std::optional<engine::Vec2> UncoveredPointOf(const engine::Collider& target);

/// True if a sound began in the last frame.
bool HasASoundJustBegun();

/// Hides what a tap has opened over the room, such as a lock's panel or a picture's large view.
void HideOpenPanel();
