#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>

namespace Kivorra {

struct AppConfigAd;
struct InstallTrackerData;

/// How one attempt to load an ad has ended.
struct AdLoadReport {
    int loadTime = 0; // milliseconds
    bool success = false;
    std::optional<std::string> failReason;
    int attempt = 0;
    std::string network;
    std::string format;
};

/// Which ad an event is about.
struct AdReport {
    std::string network;
    std::optional<std::string> source;
    std::string format;
    std::string location;
};

/// Receives the analytics reports of the services and the game. All methods default to doing nothing.
class IRuvuDiverBaseListener {
public:
    using Text = const std::string&;

    virtual ~IRuvuDiverBaseListener() = default;
    virtual void TrackConfigLoaded(Text /*source*/, int /*loadTime*/) {}
    virtual void TrackFPS(int /*seconds*/, int /*totalFps*/, int /*minuteFps*/) {}
    virtual void TrackLocationFPS(Text /*location*/, int /*fps*/) {}
    virtual void TrackCustomEvent(Text /*eventName*/, Text /*category*/, Text /*action*/, Text /*label*/,
                                  std::optional<double> /*value*/, const std::function<void(int result)>& /*onSent*/)
    {
    }
    virtual void TrackPageView(Text /*label*/, std::optional<int> /*timeSpent*/) {}
    virtual void TrackAdLoaded(const AdLoadReport&) {}
    virtual void TrackInstall(const InstallTrackerData&) {}
    virtual void TrackAdFinished(const AdReport&) {}
    virtual void TrackAdClick(const AdReport&) {}
    virtual void TrackAdMisconfiguration(Text /*location*/, std::span<const AppConfigAd>) {}
};

/// Forwards reports to the one listener, so that reporters need not know the analytics client. Until a listener is
/// set, reports are dropped.
class RuvuDiverListener {
public:
    using Text = const std::string&;

    static void SetListener(std::shared_ptr<IRuvuDiverBaseListener> listener);

    static void TrackConfigLoaded(Text source, int loadTime) { Listener().TrackConfigLoaded(source, loadTime); }
    static void TrackFPS(int seconds, int total, int minute) { Listener().TrackFPS(seconds, total, minute); }
    static void TrackLocationFPS(Text location, int fps) { Listener().TrackLocationFPS(location, fps); }
    static void TrackCustomEvent(Text eventName, Text category, Text action, Text label, std::optional<double> value,
                                 const std::function<void(int result)>& onSent)
    {
        Listener().TrackCustomEvent(eventName, category, action, label, value, onSent);
    }
    static void TrackPageView(Text label, std::optional<int> timeSpent) { Listener().TrackPageView(label, timeSpent); }
    static void TrackAdLoaded(const AdLoadReport& load) { Listener().TrackAdLoaded(load); }
    static void TrackInstall(const InstallTrackerData& data) { Listener().TrackInstall(data); }
    static void TrackAdFinished(const AdReport& ad) { Listener().TrackAdFinished(ad); }
    static void TrackAdClick(const AdReport& ad) { Listener().TrackAdClick(ad); }
    static void TrackAdMisconfiguration(Text location, std::span<const AppConfigAd> ads);

private:
    static IRuvuDiverBaseListener& Listener();
};

} // namespace Kivorra
