#pragma once

#include "engine/core/Color.h"
#include "engine/core/Vec.h"

#include <vector>

namespace VidorudIvode {

/// Perceptual colour comparison: CIEDE2000 in L*a*b* space. Alpha is ignored.
class ColorUtils {
public:
    /// The closest palette colour, the first one on a tie. The palette must not be empty.
    static engine::Color GetClosestLabColor(engine::Color target, const std::vector<engine::Color>& palette);
    static engine::Vec3 RgbToLab(engine::Color srgb);
    static float DeltaE(engine::Vec3 lab1, engine::Vec3 lab2);
};

} // namespace VidorudIvode
