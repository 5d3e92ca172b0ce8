#pragma once

#include "engine/core/Vec.h"

#include <vector>

namespace engine {

/// Decomposes a polygon into a small number of convex pieces.
std::vector<std::vector<Vec2>> ConvexPieces(std::vector<Vec2> outline);

} // namespace engine
