/*
 * Joins the listener interface to the analytics client: a report arrives through an override and
 * goes on to one function of DefaultEvents, which builds the event. The class keeps no data of its
 * own.
 */
#pragma once

#include "services/analytics/DefaultEvents.h"
#include "services/analytics/RuvuDiverListener.h"

namespace Kivorra::RuvuDiverPackage {

/// Turns the reports that reach RuvuDiverListener into events of the analytics client.
class BasePackageConnector final : public IRuvuDiverBaseListener {
public:
    /// Before the first report: earlier ones are lost.
    static void Init();

    void TrackConfigLoaded(Text source, int loadTime) override { DefaultEvents::TrackConfigLoaded(source, loadTime); }
    void TrackFPS(int seconds, int total, int minute) override { DefaultEvents::TrackFPS(seconds, total, minute); }
    void TrackLocationFPS(Text location, int fps) override { DefaultEvents::TrackLocationFPS(location, fps); }
    // onSent may be empty; otherwise it gets the send result as an int.
    void TrackCustomEvent(Text eventName, Text category, Text action, Text label, std::optional<double> value,
                          const std::function<void(int result)>& onSent) override;
    // Without a time, DefaultEvents works it out from the last page view that also came without
    // one.
    void TrackPageView(Text label, std::optional<int> time) override { DefaultEvents::TrackPageView(label, time); }
    void TrackAdLoaded(const AdLoadReport& load) override { DefaultEvents::TrackAdLoaded(load); }
    void TrackInstall(const InstallTrackerData& data) override { DefaultEvents::TrackInstall(data); }
    // Of the report, finished ads and clicks send only network, source, format and location.
    void TrackAdFinished(const AdReport& ad) override { DefaultEvents::TrackAdFinishedEvent(ad); }
    void TrackAdClick(const AdReport& ad) override { DefaultEvents::TrackAdClickEvent(ad); }
    void TrackAdMisconfiguration(Text location, std::span<const AppConfigAd> ads) override;
};

} // namespace Kivorra::RuvuDiverPackage
