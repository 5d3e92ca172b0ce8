#pragma once

#include "engine/core/Event.h"
#include "game/analytics/EventInfo.h"

#include <string>
#include <string_view>

namespace RuvuDiverAnalytics {

/// Sends all of the game's analytics events. Send counts are kept in SavedData under the stat's name, so they survive
/// restarts.
class RuvuDiverWrapper {
public:
    static void SendCustomEvent(const EventInfo& info);          // every time
    static void SendOnceEvent(const PlayTimeEventInfo& info);    // only the first time, as "stat_once"
    static void SendOneTimeEvent(const PlayTimeEventInfo& info); // only the first time
    /// Sends the first use and every `interval`th, as "stat_1_time", "stat_5_times" …, up to use `maxInterval`.
    static void SendIntervalEvent(const PlayTimeEventInfo& info, int interval, int maxInterval);
    static void SendLimitedEvent(const PlayTimeEventInfo& info, int maxSendAmount); // at most that often

    static bool WasOnceEventSent(const std::string& statName);
    /// Logs an attempt to send a disabled stat.
    static void LogDisabledEvent(std::string_view eventStat);

    /// Raised with each event's label just before it is sent.
    static engine::Event<const std::string&>& OnEventSend();
};

} // namespace RuvuDiverAnalytics
