#pragma once

#include "engine/core/Vec.h"
#include "engine/skeleton/Forward.h"

namespace engine {

/// Moves a bone to a point in skeleton space without changing its parents.
void MoveBone(Pose& pose, int bone, Vec2 to);

/// Two-bone IK: rotates the hand's parent and grandparent, and stretches them if the target is out of reach.
void Reach(Pose& pose, int hand, Vec2 to);

} // namespace engine
