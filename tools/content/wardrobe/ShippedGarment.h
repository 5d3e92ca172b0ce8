#pragma once

#include "engine/core/Vec.h"

#include <string>
#include <string_view>

namespace content {

/// The parsed "garment" of a shipped row: an item id, optionally followed by a colon and palettes.
struct ShippedGarment {
    std::string prefabName;
    std::string record; // of its StylingItemDataComponent
    engine::Vec2 hookPoint;
    bool opensOnHook = false;
    std::string fault; // empty if valid

    /// The wardrobe's assets must be loadable.
    static ShippedGarment Read(std::string_view text);
};

} // namespace content
