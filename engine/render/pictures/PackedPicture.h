#pragma once

#include "engine/core/Vec.h"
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
    /// Made by Pack: whether it reaches its border, a bit for each opaque pixel of the smallest mipmap, all mipmaps.
    std::span<const char> bytes;

    static std::vector<char> Pack(const Image& image);
    /// The whole block. Transparent if the bytes are corrupt, which is logged.
    Mipmaps Unpack() const;
    /// Whether the picture covers what is behind it at this point (0 to 1 across), to within 8 pixels. Needs no
    /// unpacking.
    bool IsOpaqueAt(Vec2 uv) const;
    /// Whether something is drawn right up to an edge, which then has no soft outline. Needs no unpacking.
    bool ReachesBorder() const { return !bytes.empty() && bytes.front() != 0; }

    /// A side of the block, given that of the picture.
    static constexpr int BlockLength(int length) { return Mipmaps::UpToGrid(length + 2 * kMargin); }

private:
    int SilhouetteColumns() const { return BlockLength(width) / Mipmaps::kGrid; }
    int SilhouetteRows() const { return BlockLength(height) / Mipmaps::kGrid; }
    size_t SilhouetteSize() const { return (static_cast<size_t>(SilhouetteColumns() * SilhouetteRows()) + 7) / 8; }
    static constexpr size_t kSilhouetteStart = 1;
    size_t MipmapsStart() const { return kSilhouetteStart + SilhouetteSize(); }
};

} // namespace engine
