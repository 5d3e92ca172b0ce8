#pragma once

#include "engine/core/Event.h"
#include "game/analytics/EventInfo.h"

#include <string>
#include <string_view>

namespace RuvuDiverAnalytics {

/// Through here goes all that the game reports of its players. What has been sent is remembered
/// for as long as the app is installed, under the stat's name.
class RuvuDiverWrapper {
public:
    static void SendCustomEvent(const EventInfo& info);          // always
    static void SendOnceEvent(const PlayTimeEventInfo& info);    // the first time, as "stat_once"
    static void SendOneTimeEvent(const PlayTimeEventInfo& info); // the first time
    /// The first use and every `interval`th, as "stat_1_time", "stat_5_times" …, up to the `maxInterval`th.
    static void SendIntervalEvent(const PlayTimeEventInfo& info, int interval, int maxInterval);
    static void SendLimitedEvent(const PlayTimeEventInfo& info, int maxSendAmount); // that many times

    static bool WasOnceEventSent(const std::string& statName);
    /// For call sites whose stat is not sent at all any more.
    static void LogDisabledEvent(std::string_view eventStat);

    /// The label of each event that goes out, just before it does.
    static engine::Event<const std::string&>& OnEventSend();
};

} // namespace RuvuDiverAnalytics
