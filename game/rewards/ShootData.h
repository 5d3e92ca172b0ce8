#pragma once

#include "engine/core/Log.h"
#include "engine/reflection/Enum.h"

#include <string_view>

namespace RewardsStation {

ENGINE_ENUM(PlatformType, Green, Pink, Violet)

/// Where the arrow stopped.
struct ShootData {
    bool HitGoldenShot = false;
    float ValueCof = 0; // 0 to 1 within the platform's stretch of the meter
    PlatformType Platform = PlatformType::Green;
};

/// Logs a set-up error for each enumerator that `isDefined` denies.
template <class Enum, class Predicate>
void ReportUndefined(std::string_view what, Predicate isDefined)
{
    for (const auto& [name, value] : NamesOf(Enum()).Entries())
        if (!isDefined(static_cast<Enum>(value)))
            engine::LogError("{} is not defined for: {}", what, name);
}

} // namespace RewardsStation
