#include "engine/render/SortingLayers.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <array>

namespace engine {

namespace {

constexpr std::array<std::string_view, 2> kSortingLayers{SortingLayers::kDefault, "Foreground"}; // back to front

} // namespace

int SortingLayers::Index(std::string_view name)
{
    const auto found = std::ranges::find(kSortingLayers, name);
    if (found != kSortingLayers.end())
        return static_cast<int>(found - kSortingLayers.begin());
    LogError("there is no sorting layer \"{}\"", name);
    return 0;
}

std::string_view SortingLayers::Name(int index) { return kSortingLayers[static_cast<size_t>(index)]; }

} // namespace engine
