#pragma once

#include "engine/core/Vec.h"
#include "engine/skeleton/Forward.h"

namespace engine {

/// Two-bone IK: rotates the hand's parent and grandparent, and stretches them if the target is out of reach.
void Reach(Pose& pose, int hand, Vec2 to);

} // namespace engine
