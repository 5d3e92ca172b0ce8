#pragma once

#include "engine/scene/Component.h"
#include "services/analytics/AnalyticsHelper.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace Kivorra {

/// Starts the attribution library with the key and secret of the configuration, and sends the app's life events.
/// Without either of them it never starts, and every call is ignored.
class AttributionWrapper final : public engine::Component {
public:
    /// Before the configuration loads.
    static void AddInitEvent();
    static void Init(const std::string& key, const std::string& secret);
    static bool IsInitialized();
    /// The global property "ram": whole gigabytes, rounded half to even, at least 1.
    static int MemoryInGigabytes(uint64_t megabytes);

    static void AppOpenEvent() { TrackEvent("app_open"); }
    static void FirstAppOpenEvent();
    static void TrackEvent(std::string_view name);
    static void TrackAdImpressionEvent(const AdReport& ad, int count);
    static void TrackAdImpressionMilestoneEvents(int count);
    static void TrackAdFirst24hImpressions(int days, int count);
    static void TrackAdRevenue(const ImpressionData& data);

    void Update() override;

private:
    double firstOpenTimeout = 5; // seconds after the library has started
};

} // namespace Kivorra
