#pragma once

#include "engine/core/Rect.h"
#include "engine/render/pictures/PackedPicture.h"

#include <optional>
#include <span>
#include <vector>

namespace engine {

/// A pack entry of the kind "sprite".
struct StoredSprite {
    Vec2 size{1, 1}; // in units
    Vec2 pivot{0.5f, 0.5f};
    Rect border; // in units
    PackedPicture picture;

    /// Bounding box relative to the pivot.
    Rect Bounds() const { return {-(pivot * size), size - pivot * size}; }

    std::vector<char> Write() const;
    /// Empty if the bytes are not a sprite. The picture refers to `bytes`.
    static std::optional<StoredSprite> Read(std::span<const char> bytes);
};

} // namespace engine
