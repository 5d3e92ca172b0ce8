#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

namespace engine {

/// The named layers that count before any order: all on a later one lies on top.
class SortingLayers {
public:
    /// At the start of a run, from the back to the front. Without it there is the default one only.
    static void Define(std::initializer_list<std::string_view> fromTheBack);
    /// The default one, with a line in the log, for a name that is none.
    static int Index(std::string_view name);
    static const std::string& Name(int index);

    static constexpr std::string_view kDefault = "Default";
};

} // namespace engine
