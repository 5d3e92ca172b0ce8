#pragma once

#include "engine/reflection/Enum.h"
#include "game/people/body/walking/AnimationCycle.h"

#include <map>
#include <vector>

namespace VidorudIvode {

/// Who replaces an avatar's walk cycles. The lowest value wins.
ENGINE_ENUM(WalkCycleOverrideSource, FrontWalk = 0, BackwardsWalk = 1, RideableGear = 2, FeetStylingItem = 3)

struct CustomWalkCycleData {
    std::vector<AnimationCycle> cycles;
    bool useDynamicAnimationSpeed = true; // steps speed up with the avatar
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
    const CustomWalkCycleData* CurrentHighestPriorityCycles() const
    {
        return setAnimationCycles.empty() ? nullptr : &setAnimationCycles.begin()->second;
    }

private:
    std::map<WalkCycleOverrideSource, CustomWalkCycleData> setAnimationCycles;
};

} // namespace VidorudIvode
