#pragma once

#include "engine/render/Image.h"

namespace engine {

enum class FilterMode { Point, Bilinear, Trilinear };

/// Resizes a picture by drawing it into an off-screen target and reading that back.
class GPUTextureScaler {
public:
    /// Transparent when there is no graphics device.
    static Image GetScaledTexture(const Image& source, int width, int height, FilterMode mode);
    static void Scale(Image& image, int width, int height, FilterMode mode)
    {
        image = GetScaledTexture(image, width, height, mode);
    }
};

} // namespace engine
