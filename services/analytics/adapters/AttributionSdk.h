#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "services/analytics/AppAnalytics.h"

#include <map>
#include <string>
#include <string_view>

namespace Kivorra {

/// The attribution library of the device. This platform has none: events go to the log, the credentials never.
class AttributionSdk final : public engine::Component {
public:
    struct Settings {
        std::string apiKey;
        std::string apiSecret;
        int sessionTimeout = 60; // seconds
        std::map<std::string, std::string> globalProperties;
        bool limitDataSharing = false;
        bool isUnder13 = false;
    };

    static AttributionSdk* Instance();

    /// Also resumes tracking.
    void Start(Settings newSettings);
    void StopAllTracking() { isTracking = false; }
    const Settings& GetSettings() const { return settings; }

    void Event(std::string_view name, const AppAnalytics::Parameters& arguments = {}) const;
    void AdRevenue(const AppAnalytics::Parameters& report) const { Event("ad revenue", report); }

    engine::Event<int> OnConversionValueUpdated;

    void Created() override;

private:
    Settings settings;
    bool isTracking = false;
};

} // namespace Kivorra
