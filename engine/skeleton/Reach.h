#pragma once

#include "engine/core/Vec.h"
#include "engine/skeleton/Forward.h"

namespace engine {

/// Puts a bone at a point of the skeleton, whatever its parent does.
void MoveBone(Pose& pose, int bone, Vec2 to);

/// The same for a hand: the two bones above it turn, and stretch when it is too far for them.
void Reach(Pose& pose, int hand, Vec2 to);

} // namespace engine
