#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Forward.h"

#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

namespace Kivorra::RuvuDiverPackage {

/// What became of one event. Callers of RuvuDiver::TrackEvent get the number.
ENGINE_ENUM(SendResult, Success = 0, SuccessTrimmed = 1, FailedSessionTooLong = 2, FailedEventTypeDisabled = 3,
            FailedEventConfigDoesNotExist = 4, FailedEventDisabled = 5, FailedEventPercentage = 6,
            FailedEventTrackLimitsReached = 7, FailedThrottleLimitsReached = 8, FailedParameterCountExceeded = 9,
            FailedServerError = 10)

struct KeyValue {
    std::string k;
    std::string v;

    void Fields(engine::FieldVisitor& f);
};

/// The server's rule for the events of one name, and what this run has used of it. Members are named after their
/// JSON keys.
class EventConfig {
public:
    std::string ev;           // event name
    bool en = false;          // enabled
    int mts = 0;              // most events per run; negative means no limit
    int mp = 0;               // most parameters; negative means no limit
    double p = 0;             // share of installs that send it
    std::vector<KeyValue> pr; // free parameters

    std::string GetString(std::string_view key, std::string_view fallback = {}) const;
    int GetInt(std::string_view key, int fallback) const;
    float GetFloat(std::string_view key, float fallback) const;
    bool GetBool(std::string_view key) const;

    /// Success when the rule lets one more event through.
    SendResult Check(double userPercentage, int parameterCount) const;
    /// Counts an event that has passed the check. Too many within the throttling window ban the rule for this run.
    void Count(float eventTime, float now);
    void EnableThrottling(double window, int threshold);

    void Fields(engine::FieldVisitor& f);

private:
    int sentEvents = 0;
    bool eventThrottlingEnabled = false;
    bool eventThrottlingReached = false;
    double eventThrottlingWindow = 0; // seconds
    int eventThrottlingThreshold = 0;
    std::deque<float> lastEvents;
};

/// The analytics server's configuration document.
struct RuvuDiverConfig {
    std::string country;
    std::string trackingEndpoint;
    bool defaultEventsEnabled = false;
    bool customEventsEnabled = false;
    double maxSessionLength = 0; // seconds after which nothing is sent
    std::string valueSchema;
    int platformId = 0;
    int64_t timestamp = 0; // server time in milliseconds; anchors all event times
    bool eventThrottlingEnabled = false;
    int eventThrottlingWindow = 0;
    int eventThrottlingThreshold = 0;
    bool sessionEventCachingEnabled = true; // post failed events again with the next one
    std::vector<EventConfig> defaultEvents;
    std::vector<EventConfig> customEvents;

    /// The first rule of that name, standard events first; null without one.
    EventConfig* Find(std::string_view eventName);

    void Fields(engine::FieldVisitor& f);
};

} // namespace Kivorra::RuvuDiverPackage
