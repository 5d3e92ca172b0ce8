#pragma once

namespace VidorudIvode {

/// 2D Perlin noise in the range 0 to 1. Deterministic.
float Noise(float x, float y);

} // namespace VidorudIvode
