#pragma once

#include "services/analytics/RuvuDiverListener.h"
#include "services/analytics/client/RuvuDiverEvent.h"

namespace Kivorra::RuvuDiverPackage {

/// One showing of an ad.
struct AdImpression {
    AdReport ad;
    int shownThisRun = 0;
    std::string lifetimeCount;
};

struct AdRevenue {
    double value = 0;
    std::string currency;
};

/// Turns reports into events of the analytics client: each builder owns one event name and its parameter keys.
class DefaultEvents {
public:
    using Text = const std::string&;

    // The app's life. Times are in seconds, except load times, which are in milliseconds.
    static void TrackFirstOpen(SendCallback onResult);
    static void TrackAppOpen();
    static void TrackSessionStart();
    static void TrackPingEvent(double sessionTime);
    static void TrackGameplayTime(double sessionTime);
    /// Without `timeSpent`: the time since the last page view that had none.
    static void TrackPageView(Text label, std::optional<int> timeSpent);
    static void TrackConfigLoaded(Text source, int loadTime);
    static void TrackRuvudiverConfigLoaded(Text url, int loadTime);
    static void TrackFPS(int seconds, int totalFps, int minuteFps);
    static void TrackLocationFPS(Text location, int fps);

    // Advertising
    static void TrackAdLoaded(const AdLoadReport& load);
    static void TrackAdImpression(const AdImpression& impression);
    static void TrackAdImpression(const AdImpression& impression, const AdRevenue& revenue);
    static void TrackAdRevenue(const AdImpression& impression, const AdRevenue& revenue);
    static void TrackAdFinishedEvent(const AdReport& ad);
    static void TrackAdClickEvent(const AdReport& ad);
    static void TrackAdMisconfigurationEvent(Text location, std::span<const AppConfigAd> ads);
    static void TrackInstall(const InstallTrackerData& data);

    /// Empty texts are left out; longer ones are cut to 80 characters, the value to 12.
    static void TrackCustomEvent(Text name, Text category, Text action, Text label, std::optional<double> value,
                                 SendCallback onResult);
};

} // namespace Kivorra::RuvuDiverPackage
