#pragma once

#include "engine/core/Vec.h"

#include <string>
#include <string_view>

namespace content {

/// What the "garment" of a shipped row stands for: an item's id, and after a colon its palettes.
struct ShippedGarment {
    std::string prefabName;
    std::string record; // of its StylingItemDataComponent
    engine::Vec2 hookPoint;
    bool opensOnHook = false;
    std::string fault; // empty: none

    /// The wardrobe's assets must be loadable.
    static ShippedGarment Read(std::string_view text);
};

} // namespace content
