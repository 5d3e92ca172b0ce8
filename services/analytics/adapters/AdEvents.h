#pragma once

#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/AppAnalytics.h"

#include <algorithm>
#include <array>
#include <optional>
#include <string>

/// The ad events that the app-analytics and attribution adapters share. `count` is the total for this install.
namespace Kivorra::AdEvents {

inline AppAnalytics::Parameters FinishedParameters(const AdReport& ad, int count)
{
    return {{"ad_network", ad.network}, {"ad_type", ad.format}, {"finished_count", std::to_string(count)}};
}

/// The name of the event, if the count is a milestone.
inline std::optional<std::string> Milestone(int count)
{
    constexpr std::array kCounts{10, 20, 30, 40, 50};
    if (std::ranges::count(kCounts, count) == 0)
        return {};
    return "ad_finished_" + std::to_string(count);
}

/// The same for the milestones of the install day.
inline std::optional<std::string> First24hMilestone(int daysSinceInstall, int count)
{
    constexpr std::array kCounts{2, 4, 6, 8, 10, 15, 20, 25};
    if (daysSinceInstall > 0 || std::ranges::count(kCounts, count) == 0)
        return {};
    return "ad_finished_24h_" + std::to_string(count);
}

} // namespace Kivorra::AdEvents
