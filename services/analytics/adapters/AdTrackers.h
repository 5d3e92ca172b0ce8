/*
 * Declares one ad tracker for each analytics backend. GetTracker tells which backend an instance
 * stands for, and the overrides show which ad events it handles itself. Impression data is a
 * pointer because it may be missing; the separate revenue event takes a reference and so requires
 * it.
 */
#pragma once

#include "services/analytics/AnalyticsHelper.h"

namespace Kivorra {

/// Reports to the maker's own analytics client.
class RuvuDiverAdTracker final : public IAdTracker {
public:
    AnalyticsHelper::Trackers GetTracker() const override { return AnalyticsHelper::RuvuDiverTracker; }
    void TrackAdImpressionEvent(const AdReport& ad, int count, const ImpressionData* data) override;
    void TrackAdRevenueEvent(const AdReport& ad, int count, const ImpressionData& data) override;
};

// Has no override for the revenue event; revenue goes out with the impression instead.
class AppAnalyticsAdTracker final : public IAdTracker {
public:
    AnalyticsHelper::Trackers GetTracker() const override { return AnalyticsHelper::AppAnalyticsTracker; }
    void TrackAdImpressionEvent(const AdReport& ad, int count, const ImpressionData* data) override;
    void TrackAdDayImpressionEvents(int daysSinceInstall, int count) override;
};

class AttributionAdTracker final : public IAdTracker {
public:
    AnalyticsHelper::Trackers GetTracker() const override { return AnalyticsHelper::AttributionTracker; }
    void TrackAdImpressionEvent(const AdReport& ad, int count, const ImpressionData* data) override;
    void TrackAdDayImpressionEvents(int daysSinceInstall, int count) override;
};

} // namespace Kivorra
