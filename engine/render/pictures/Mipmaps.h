#pragma once

#include "engine/render/Image.h"

#include <cstdint>
#include <memory>
#include <span>

namespace engine {

/// A picture with its smaller copies, as the GPU takes them: premultiplied RGBA, rows from bottom to top.
class Mipmaps {
public:
    static constexpr int kMostLevels = 4;
    /// A pixel of the smallest level averages a square of this side.
    static constexpr int kGrid = 1 << (kMostLevels - 1);
    static constexpr int UpToGrid(int length) { return (length + kGrid - 1) / kGrid * kGrid; }

    explicit Mipmaps(const Image& image, int mostLevels = kMostLevels);
    /// The pixels are uninitialised: fill Bytes.
    Mipmaps(int width, int height, int mostLevels = kMostLevels);

    struct Level {
        int width;
        int height;
        uint8_t* pixels;
    };
    int LevelCount() const { return levelCount; }
    Level At(int level) const;
    /// All levels, the largest first.
    std::span<uint8_t> Bytes() const { return {memory.get(), BytesBefore(levelCount)}; }

private:
    size_t BytesBefore(int level) const;

    int width;
    int height;
    int levelCount;
    std::unique_ptr<uint8_t[]> memory;
};

} // namespace engine
