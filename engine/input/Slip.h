#pragma once

#include "engine/core/Vec.h"
#include "engine/render/Screen.h"

namespace engine {

/// How far a finger has moved, in pixels of a screen with 720 rows, so that a slip counts the same on every device.
inline float SlipOf(Vec2 from, Vec2 to) { return Distance(from, to) * 720 / Screen::Size().y; }

} // namespace engine
