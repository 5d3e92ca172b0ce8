#pragma once

#include "engine/reflection/Fields.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// One gait. Lists of them rise by speed; the first cycle stands still, and its first clip is the idle.
struct AnimationCycle {
    float maxSpeed = 0;                      // the cycle is chosen from this speed upwards
    std::vector<std::string> walkAnimations; // one clip per step

    void Fields(engine::FieldVisitor& f)
    {
        f("maxSpeed", maxSpeed);
        f("walkAnimations", walkAnimations);
    }
};

} // namespace VidorudIvode
