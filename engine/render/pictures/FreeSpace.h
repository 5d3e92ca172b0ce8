#pragma once

#include "engine/render/Image.h"

#include <optional>
#include <vector>

namespace engine {

/// Hands out rectangles of a square, one at a time and in any order of sizes (a guillotine packer).
class FreeSpace {
public:
    explicit FreeSpace(int side) : holes{{0, 0, side, side}} {}

    /// Empty if there is no room.
    std::optional<Image::Part> Take(int width, int height);

private:
    std::vector<Image::Part> holes;
};

} // namespace engine
