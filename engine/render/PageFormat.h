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

/// How a texture page stands in a pack, as an entry of the kind "page": compressed, with its
/// smaller copies, ready to be handed to the graphics device as it is.
///
/// The copies are made of squares of up to 8 pixels. So no picture bleeds into its neighbour when
/// each begins at a multiple of 8 and has at least 8 clear pixels after it.
class PageFormat {
public:
    static constexpr int kLevels = 4; // at most; each half as wide and high as the one before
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
    /// As Read gives it back, without the packing.
    static Page Prepare(const Image& image, int maxLevels = kLevels);
    static std::vector<char> Write(const Image& image);

    struct Size {
        int width;
        int height;
    };

    /// Without unpacking it. None when the bytes are no page.
    static std::optional<Size> ReadSize(std::span<const char> bytes);
    /// None when the bytes are no page, or broken.
    static std::optional<Page> Read(std::span<const char> bytes);
};

/// A picture on a page, as an entry of the kind "sprite": a document of these fields.
struct StoredSprite {
    std::string page; // its path
    Rect uv{{0, 0}, {1, 1}};
    Vec2 size{1, 1}; // in units
    Vec2 pivot{0.5f, 0.5f};
    Rect border; // in units

    void Fields(FieldVisitor& f);
};

} // namespace engine
