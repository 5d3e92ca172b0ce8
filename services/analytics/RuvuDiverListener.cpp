#include "services/analytics/RuvuDiverListener.h"

#include "engine/core/PerRun.h"

namespace Kivorra {

namespace {
engine::PerRun<std::shared_ptr<IRuvuDiverBaseListener>> client;
}

void RuvuDiverListener::SetListener(std::shared_ptr<IRuvuDiverBaseListener> listener) { *client = std::move(listener); }

void RuvuDiverListener::TrackCustomEvent(const std::string& eventName, const std::string& category,
                                         const std::string& action, const std::string& label,
                                         std::optional<double> value, const std::function<void(int result)>& onSent)
{
    if (*client)
        (*client)->TrackCustomEvent(eventName, category, action, label, value, onSent);
}

void RuvuDiverListener::TrackPageView(const std::string& label, std::optional<int> timeSpent)
{
    if (*client)
        (*client)->TrackPageView(label, timeSpent);
}

} // namespace Kivorra
