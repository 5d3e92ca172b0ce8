#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

namespace engine {

/// Named sorting layers. They take priority over order: a later layer is always drawn on top.
class SortingLayers {
public:
    /// Call at the start of a run, back to front. Until then only the default layer exists.
    static void Define(std::initializer_list<std::string_view> fromTheBack);
    /// Logs an error and returns the default layer for an unknown name.
    static int Index(std::string_view name);
    static const std::string& Name(int index);

    static constexpr std::string_view kDefault = "Default";
};

} // namespace engine
