#pragma once

#include "engine/core/Vec.h"

#include <vector>

namespace engine {

/// Cuts the inside of an outline into few convex pieces.
std::vector<std::vector<Vec2>> ConvexPieces(std::vector<Vec2> outline);

} // namespace engine
