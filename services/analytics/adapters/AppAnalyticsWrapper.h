#pragma once

#include "engine/scene/Component.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/AppAnalytics.h"

#include <string>

namespace Kivorra {

/// Starts the app-analytics library once the configuration has loaded. Events wait until then, and are dropped where
/// the configuration allows no collection.
class AppAnalyticsWrapper final : public engine::Component {
public:
    static bool IsInitialized();
    /// Collection needs a non-empty list of excluded countries that the device's country is not on.
    static bool CanSendEvent();

    static void TrackEvent(std::string category, std::string action, std::string label, double value);
    /// Does not wait: dropped until the library has started.
    static void TrackGenericEvent(std::string name);
    /// `data` may be null.
    static void TrackAdImpressionEvent(const AdReport& ad, int count, const ImpressionData* data);
    static void TrackAdImpressionMilestoneEvents(int count);
    static void TrackAdImpressionDay(int day);
    static void TrackAdFirst24hImpressions(int days, int count);

    /// "ad_platform", "ad_source", "ad_unit_name" and "ad_format".
    static AppAnalytics::Parameters AdUnitParameters(const ImpressionData& data);

    void Started() override;

private:
    void OnDependenciesChecked(AppAnalytics::DependencyStatus status);
    static engine::Routine Initialize();
};

} // namespace Kivorra
