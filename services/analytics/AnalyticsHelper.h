#pragma once

#include "services/analytics/RuvuDiverListener.h"

#include <memory>
#include <string>

namespace Kivorra {

/// One ad impression as its network values it.
struct ImpressionData {
    std::string impressionId;
    std::string adPlacement;
    std::string adPlatform;
    std::optional<std::string> adSource;
    std::string adUnitId;
    std::string adUnitName;
    std::string adFormat;
    std::string currency;
    double value = 0; // the revenue
};

class IAdTracker;

/// Passes shown ads and their revenue on to the trackers named by a mask.
class AnalyticsHelper {
public:
    enum Trackers { AppAnalyticsTracker = 1, AttributionTracker = 2, RuvuDiverTracker = 4, AllTrackers = 7 };

    /// Trackers are called in the order in which they were added.
    static void AddTracker(std::unique_ptr<IAdTracker> tracker);
    static void IncreaseAdImpressionCounter();
    /// Panels are not reported. `data` may be null.
    static void TrackAdImpressions(const AdReport& ad, const ImpressionData* data, int trackers);
    /// Nothing is reported without `data`.
    static void TrackAdRevenueEvents(const AdReport& ad, const ImpressionData* data, int trackers);
    /// True for the full-screen types.
    static bool CheckAdType(std::string_view adType);
};

/// A receiver of ad reports. `count` is the number of ads shown since the install.
class IAdTracker {
public:
    virtual ~IAdTracker() = default;

    virtual AnalyticsHelper::Trackers GetTracker() const = 0;
    virtual void TrackAdImpressionEvent(const AdReport& ad, int count, const ImpressionData* data) = 0;
    virtual void TrackAdRevenueEvent(const AdReport&, int /*count*/, const ImpressionData&) {}
    virtual void TrackAdDayImpressionEvents(int /*daysSinceInstall*/, int /*count*/) {}
};

} // namespace Kivorra
