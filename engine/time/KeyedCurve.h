#pragma once

#include "engine/reflection/Enum.h"
#include "engine/time/Curve.h"

#include <vector>

namespace engine {

/// How a value goes from one key to the next.
ENGINE_ENUM(KeyWay, Smooth, Straight, Hold)

struct CurveKey {
    float time = 0;
    float value = 0;
    KeyWay way = KeyWay::Smooth;

    void Fields(FieldVisitor& f);
};

/// The curve through the keys. Smooth parts rest where the value turns round, and never swing past
/// a key. If it ends at the value that it begins with, it also passes smoothly from end to start.
Curve CurveThrough(const std::vector<CurveKey>& keys);

} // namespace engine
