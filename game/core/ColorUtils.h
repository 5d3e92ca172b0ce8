#pragma once

#include "engine/core/Color.h"
#include "engine/core/Vec.h"

#include <vector>

namespace VidorudIvode {

/// Colours as a person tells them apart: in the space L*a*b*, by the difference CIEDE2000. Alpha does not count.
class ColorUtils {
public:
    /// The first of the closest; the palette must not be empty.
    static engine::Color GetClosestLabColor(engine::Color target, const std::vector<engine::Color>& palette);
    static engine::Vec3 RgbToLab(engine::Color srgb);
    static float DeltaE(engine::Vec3 lab1, engine::Vec3 lab2);
};

} // namespace VidorudIvode
