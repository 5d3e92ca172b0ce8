#pragma once

#include "engine/core/Rect.h"
#include "engine/render/Image.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace engine {

/// Format of the pack entries of kind "page": a compressed texture atlas with its mipmaps, ready
/// for upload to the GPU once decompressed.
///
/// The smallest mipmap averages 8 by 8 pixels. To prevent bleeding, each sprite must start at a
/// multiple of 8 and be followed by at least 8 transparent pixels.
class PageFormat {
public:
    static constexpr int kLevels = 4; // maximum number of mipmap levels
    static constexpr int kMaxSize = 4096;

    struct Level {
        int width;
        int height;
        const uint8_t* pixels; // premultiplied r, g, b, a; rows from bottom to top
    };
    struct Page {
        std::vector<Level> levels;
        std::unique_ptr<uint8_t[]> memory;
    };
    /// Premultiplies and builds the mipmaps: the same result as Write followed by Read.
    static Page Prepare(const Image& image, int maxLevels = kLevels);
    static std::vector<char> Write(const Image& image);

    struct Size {
        int width;
        int height;
    };

    /// Reads only the header. Empty if the bytes are not a page.
    static std::optional<Size> ReadSize(std::span<const char> bytes);
    /// Empty if the bytes are not a page or are corrupt.
    static std::optional<Page> Read(std::span<const char> bytes);
};

/// Fields of a pack entry of kind "sprite": a region of a texture page.
struct StoredSprite {
    std::string page; // asset path
    Rect uv{{0, 0}, {1, 1}};
    Vec2 size{1, 1}; // in units
    Vec2 pivot{0.5f, 0.5f};
    Rect border; // in units

    void Fields(FieldVisitor& f);
};

} // namespace engine
