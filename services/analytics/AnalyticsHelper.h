#pragma once

#include "services/analytics/RuvuDiverListener.h"

#include <string>

namespace Kivorra {

/// One ad impression as its network values it.
struct ImpressionData {
    std::string impressionId;
    std::string adPlacement;
    std::string adPlatform;
    std::string adSource;
    std::string adUnitId;
    std::string adUnitName;
    std::string adFormat;
    std::string currency;
    double value = 0; // the revenue
};

/// Passes shown ads and their revenue on to the trackers named by a mask.
class AnalyticsHelper {
public:
    enum Trackers { AppAnalyticsTracker = 1, AttributionTracker = 2, RuvuDiverTracker = 4, AllTrackers = 7 };

    static void IncreaseAdImpressionCounter();
    /// Panels are not reported. `data` may be null.
    static void TrackAdImpressions(const AdReport& ad, const ImpressionData* data, int trackers);
    /// Nothing is reported without `data`.
    static void TrackAdRevenueEvents(const AdReport& ad, const ImpressionData* data, int trackers);
    /// True for the full-screen types.
    static bool CheckAdType(std::string_view adType);
};

} // namespace Kivorra
