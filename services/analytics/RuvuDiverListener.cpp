/*
 * Holds the current listener and falls back to a do-nothing one, so callers never have to check
 * for null.
 */
#include "services/analytics/RuvuDiverListener.h"

#include "engine/core/PerRun.h"
#include "services/base/config/AppConfigAds.h"

namespace Kivorra {

namespace {
engine::PerRun<std::shared_ptr<IRuvuDiverBaseListener>> client;
}

void RuvuDiverListener::SetListener(std::shared_ptr<IRuvuDiverBaseListener> listener) { *client = std::move(listener); }

IRuvuDiverBaseListener& RuvuDiverListener::Listener()
{
    static IRuvuDiverBaseListener nobody;
    return *client ? **client : nobody;
}

// Defined here because std::span needs the complete AppConfigAd, which the header only
// forward-declares.
void RuvuDiverListener::TrackAdMisconfiguration(Text location, std::span<const AppConfigAd> ads)
{
    Listener().TrackAdMisconfiguration(location, ads);
}

} // namespace Kivorra
