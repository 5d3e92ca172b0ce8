#pragma once

#include "engine/render/pictures/Mipmaps.h"

#include <span>
#include <vector>

namespace engine {

/// A compressed picture, ready to be copied into the Atlas once decompressed. Its edge pixels are repeated outwards to
/// fill a block on the mipmap grid, so that no filter reaches a neighbour in the atlas.
struct PackedPicture {
    static constexpr int kMargin = Mipmaps::kGrid / 2; // left of and below the picture; at least as much opposite
    /// Largest width and height: the block fits the smallest texture size that OpenGL ES 3 allows a device.
    static constexpr int kLargest = 2048 - 2 * kMargin;

    int width = 0; // without the margin
    int height = 0;
    std::span<const char> bytes; // made by Pack

    static std::vector<char> Pack(const Image& image);
    /// The whole block. Transparent if the bytes are corrupt, which is logged.
    Mipmaps Unpack() const;

    /// A side of the block, given that of the picture.
    static constexpr int BlockLength(int length) { return Mipmaps::UpToGrid(length + 2 * kMargin); }
};

} // namespace engine
