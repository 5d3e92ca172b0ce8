/*
 * Picks the walk cycles that apply when several sources have registered some, by the fixed order
 * in PRIORITY_ORDER, where an earlier entry beats a later one.
 */
#include "game/people/body/walking/WalkCycleOverrideManager.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <limits>
#include <ranges>

namespace VidorudIvode {

WalkCycleOverrideSource
WalkCycleOverridePriorityManager::GetHighestPriorityFromCollection(const std::vector<WalkCycleOverrideSource>& sources)
{
    // The search runs over PRIORITY_ORDER, so the order of the sources is irrelevant:
    // {FeetStylingItem, FrontWalk} gives FrontWalk.
    const auto first = std::ranges::find_first_of(PRIORITY_ORDER, sources);
    if (first != PRIORITY_ORDER.end())
        return *first;
    engine::LogWarning("No viable sources found in the provided collection.");
    return WalkCycleOverrideSource::FrontWalk;
}

int WalkCycleOverridePriorityManager::GetPriority(WalkCycleOverrideSource source)
{
    const auto found = std::ranges::find(PRIORITY_ORDER, source);
    if (found != PRIORITY_ORDER.end())
        return static_cast<int>(found - PRIORITY_ORDER.begin());
    engine::LogWarning("Source not found in priority list: {}", engine::NameOf(source));
    return std::numeric_limits<int>::max();
}

const CustomWalkCycleData* WalkCycleOverrideManager::CurrentHighestPriorityCycles() const
{
    if (setAnimationCycles.empty()) // as after every walk with a trolley: no reason for a warning
        return nullptr;
    const auto sources = std::views::keys(setAnimationCycles);
    const auto highest = setAnimationCycles.find(
        WalkCycleOverridePriorityManager::GetHighestPriorityFromCollection({sources.begin(), sources.end()}));
    // The fallback FrontWalk need not be registered, hence the test. The pointer leads into the
    // map and ends with the source's entry.
    return highest == setAnimationCycles.end() ? nullptr : &highest->second;
}

} // namespace VidorudIvode
