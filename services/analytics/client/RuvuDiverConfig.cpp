/*
 * Binds the server's configuration to its JSON keys and decides, rule by rule, whether one more
 * event may go. Find picks the rule for an event name. The caller then asks Check, which changes
 * nothing, and calls Count only for an event that has passed, because Count uses up the limit and
 * may ban the rule.
 */
#include "services/analytics/client/RuvuDiverConfig.h"

#include "engine/reflection/Fields.h"
#include "services/base/MathUtils.h"
#include "services/base/TextUtils.h"
#include "services/devtools/SDKDebug.h"

#include <algorithm>

namespace Kivorra::RuvuDiverPackage {

void KeyValue::Fields(engine::FieldVisitor& f)
{
    f("k", k);
    f("v", v);
}

std::string EventConfig::GetString(std::string_view key, std::string_view fallback) const
{
    // The first entry wins if a key is repeated. The typed getters look up through here as well,
    // and for them a missing key is an empty text.
    const auto found = std::ranges::find(pr, key, &KeyValue::k);
    return found == pr.end() ? std::string(fallback) : found->v;
}

int EventConfig::GetInt(std::string_view key, int fallback) const
{
    return TextUtils::ParseInt(GetString(key)).value_or(fallback);
}

float EventConfig::GetFloat(std::string_view key, float fallback) const
{
    return MathUtils::ParseFloat(GetString(key), fallback);
}

bool EventConfig::GetBool(std::string_view key) const
{
    const std::string text = TextUtils::ToLower(GetString(key));
    return text == "true" || text == "t" || text == "1";
}

SendResult EventConfig::Check(double userPercentage, int parameterCount) const
{
    if (!en)
        return eventThrottlingReached ? SendResult::FailedThrottleLimitsReached : SendResult::FailedEventDisabled;
    // With p = 0.25 an install at 0.25 still passes and one at 0.3 does not.
    if (p < userPercentage)
        return SendResult::FailedEventPercentage;
    // `sentEvents` holds those that passed before: with mts = 3 the fourth event is refused, with
    // mts = 0 the first.
    if (mts >= 0 && sentEvents >= mts)
        return SendResult::FailedEventTrackLimitsReached;
    if (mp >= 0 && parameterCount > mp)
        return SendResult::FailedParameterCountExceeded;
    return SendResult::Success;
}

void EventConfig::Count(float eventTime, float now)
{
    ++sentEvents;
    if (!eventThrottlingEnabled)
        return;
    lastEvents.push_back(eventTime);
    while (!lastEvents.empty() && lastEvents.front() + eventThrottlingWindow < now)
        lastEvents.pop_front();
    // With a window of 10 s and a threshold of 3, events at 1, 5 and 9 s ban the rule; with events
    // at 1, 8 and 12 s the first has left the window by the third. The event that brings on the
    // ban has already passed Check and is still sent.
    if (std::ssize(lastEvents) < eventThrottlingThreshold)
        return;
    en = false;
    eventThrottlingReached = true;
    SDKDebug::Log(SDKDebug::ServiceName::RuvuDiver,
                  "EventConfig::UpdateThrottling(RuvuDiverEvent) - " + ev + " is banned for this session!");
}

void EventConfig::EnableThrottling(double window, int threshold)
{
    eventThrottlingEnabled = true;
    eventThrottlingWindow = window;
    eventThrottlingThreshold = threshold;
}

// Binds only what the document supplies; the counters and the throttling state are left out, as
// they belong to the run.
void EventConfig::Fields(engine::FieldVisitor& f)
{
    f("ev", ev);
    f("en", en);
    f("mts", mts);
    f("mp", mp);
    f("p", p);
    f("pr", pr);
}

EventConfig* RuvuDiverConfig::Find(std::string_view eventName)
{
    // The result points into these lists, so it holds only as long as they are not changed.
    for (auto* rules : {&defaultEvents, &customEvents})
        if (const auto found = std::ranges::find(*rules, eventName, &EventConfig::ev); found != rules->end())
            return &*found;
    return nullptr;
}

void RuvuDiverConfig::Fields(engine::FieldVisitor& f)
{
    f("country", country);
    f("trackingEndpoint", trackingEndpoint);
    f("defaultEventsEnabled", defaultEventsEnabled);
    f("customEventsEnabled", customEventsEnabled);
    f("maxSessionLength", maxSessionLength);
    f({"valueSchema", "value_schema"}, valueSchema);
    f("platformId", platformId);
    f("timestamp", timestamp);
    f("eventThrottlingEnabled", eventThrottlingEnabled);
    f("eventThrottlingWindow", eventThrottlingWindow);
    f("eventThrottlingThreshold", eventThrottlingThreshold);
    f("sessionEventCachingEnabled", sessionEventCachingEnabled);
    f("defaultEvents", defaultEvents);
    f("customEvents", customEvents);
}

} // namespace Kivorra::RuvuDiverPackage
