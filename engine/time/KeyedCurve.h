#pragma once

#include "engine/reflection/Enum.h"
#include "engine/time/Curve.h"

#include <vector>

namespace engine {

/// The interpolation from one key to the next.
ENGINE_ENUM(KeyWay, Smooth, Straight, Hold)

struct CurveKey {
    float time = 0;
    float value = 0;
    KeyWay way = KeyWay::Smooth;

    void Fields(FieldVisitor& f);
};

/// Builds a curve through the keys. Smooth segments are flat at local extremes and never overshoot
/// a key. If the first and last values are equal, the curve loops smoothly.
Curve CurveThrough(const std::vector<CurveKey>& keys);

} // namespace engine
