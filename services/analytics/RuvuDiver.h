/*
 * Passes calls unchanged to RuvuDiverListener, so game code needs only this class and not the
 * client behind it.
 */
#pragma once

#include "services/analytics/RuvuDiverListener.h"

/// The game's entry point for analytics events.
class RuvuDiver {
public:
    // While no listener is set the call does nothing, and onSent is not called either.
    static void TrackEvent(const std::string& eventName, const std::string& category, const std::string& action,
                           const std::string& label, std::optional<double> value = {},
                           const std::function<void(int result)>& onSent = {})
    {
        Kivorra::RuvuDiverListener::TrackCustomEvent(eventName, category, action, label, value, onSent);
    }
    static void TrackPageView(const std::string& label, std::optional<int> timeSpent = {})
    {
        Kivorra::RuvuDiverListener::TrackPageView(label, timeSpent);
    }
};
