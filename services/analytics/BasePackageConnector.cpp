/*
 * Registers a connector as the listener and passes custom events and ad misconfigurations on to
 * DefaultEvents.
 */
#include "services/analytics/BasePackageConnector.h"

#include "services/base/config/AppConfigAds.h"

namespace Kivorra::RuvuDiverPackage {

void BasePackageConnector::Init() { RuvuDiverListener::SetListener(std::make_shared<BasePackageConnector>()); }

void BasePackageConnector::TrackCustomEvent(Text eventName, Text category, Text action, Text label,
                                            std::optional<double> value, const std::function<void(int result)>& onSent)
{
    SendCallback onResult;
    // Wrapped only when there is something to call: a lambda around an empty onSent would look
    // like a valid callback and throw when called.
    if (onSent)
        onResult = [onSent](SendResult result) { onSent(static_cast<int>(result)); };
    DefaultEvents::TrackCustomEvent(eventName, category, action, label, value, std::move(onResult));
}

void BasePackageConnector::TrackAdMisconfiguration(Text location, std::span<const AppConfigAd> ads)
{
    DefaultEvents::TrackAdMisconfigurationEvent(location, ads);
}

} // namespace Kivorra::RuvuDiverPackage
