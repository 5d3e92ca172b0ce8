#pragma once

namespace VidorudIvode {

/// A value that wanders smoothly between 0 and 1 as the place does, always the same for one place.
float Noise(float x, float y);

} // namespace VidorudIvode
