#include "engine/render/SortingLayers.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"

#include <algorithm>
#include <vector>

namespace engine {

namespace {

struct Names {
    std::vector<std::string> all{std::string(SortingLayers::kDefault)};
};
PerRun<Names> names;

} // namespace

void SortingLayers::Define(std::initializer_list<std::string_view> fromTheBack)
{
    names->all.assign(fromTheBack.begin(), fromTheBack.end());
}

int SortingLayers::Index(std::string_view name)
{
    const auto& all = names->all;
    const auto found = std::ranges::find(all, name);
    if (found != all.end())
        return static_cast<int>(found - all.begin());
    LogError("there is no sorting layer \"{}\"", name);
    return name == kDefault ? 0 : Index(kDefault);
}

const std::string& SortingLayers::Name(int index) { return names->all[static_cast<size_t>(index)]; }

} // namespace engine
