#pragma once

#include "engine/reflection/Enum.h"
#include "game/people/body/walking/AnimationCycle.h"

#include <array>
#include <map>
#include <vector>

namespace VidorudIvode {

/// Who replaces an avatar's walk cycles.
ENGINE_ENUM(WalkCycleOverrideSource, FrontWalk = 0, BackwardsWalk = 1, RideableGear = 2, FeetStylingItem = 3)

struct CustomWalkCycleData {
    std::vector<AnimationCycle> cycles;
    bool useDynamicAnimationSpeed = true; // steps speed up with the avatar
};

/// Which source wins where several have registered.
class WalkCycleOverridePriorityManager {
public:
    static constexpr std::array PRIORITY_ORDER = {
        WalkCycleOverrideSource::FrontWalk, WalkCycleOverrideSource::BackwardsWalk,
        WalkCycleOverrideSource::RideableGear, WalkCycleOverrideSource::FeetStylingItem};

    /// FrontWalk, with a warning, if none of the sources is known.
    static WalkCycleOverrideSource
    GetHighestPriorityFromCollection(const std::vector<WalkCycleOverrideSource>& sources);
    /// The lowest wins. An unknown source gets the highest number, with a warning.
    static int GetPriority(WalkCycleOverrideSource source);
};

/// The walk cycles that trolleys, gear and footwear have registered for one avatar.
class WalkCycleOverrideManager {
public:
    void AddWalkCycles(WalkCycleOverrideSource source, CustomWalkCycleData data)
    {
        setAnimationCycles[source] = std::move(data);
    }
    void RemoveWalkCycles(WalkCycleOverrideSource source) { setAnimationCycles.erase(source); }
    /// Null when no source is registered.
    const CustomWalkCycleData* CurrentHighestPriorityCycles() const;

private:
    std::map<WalkCycleOverrideSource, CustomWalkCycleData> setAnimationCycles;
};

} // namespace VidorudIvode
