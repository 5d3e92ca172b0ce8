/*
 * Gives layer names their indices in a table of 32 places, filled in order of first use.
 */
#include "engine/scene/Layers.h"

#include "engine/core/PerRun.h"

#include <algorithm>
#include <array>
#include <cassert>

namespace engine {

namespace {

struct Names {
    std::array<std::string, 32> byIndex{"Default"};
};
PerRun<Names> names;

} // namespace

int Layers::Index(std::string_view name)
{
    auto& all = names->byIndex;
    auto found = std::ranges::find(all, name);
    if (found == all.end() || name.empty()) {
        found = std::ranges::find(all, std::string_view{});
        assert(found != all.end() && "more than 32 layers");
        *found = name;
    }
    return static_cast<int>(found - all.begin());
}

uint32_t Layers::Mask(std::initializer_list<std::string_view> wanted)
{
    // Bit n stands for index n: "Default" has index 0 and gives 1, and with the name at index 1
    // the mask is 1 | 2 = 3.
    uint32_t mask = 0;
    for (const std::string_view name : wanted)
        mask |= 1u << Index(name);
    return mask;
}

} // namespace engine
