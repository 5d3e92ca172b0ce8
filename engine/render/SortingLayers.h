#pragma once

#include <string_view>

namespace engine {

/// The sorting layers, "Default" and "Foreground". They take priority over order: the later is always drawn on top.
class SortingLayers {
public:
    /// Logs an error and returns the default layer for an unknown name.
    static int Index(std::string_view name);
    static std::string_view Name(int index);

    static constexpr std::string_view kDefault = "Default";
};

} // namespace engine
