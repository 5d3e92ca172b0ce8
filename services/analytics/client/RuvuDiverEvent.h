#pragma once

#include "services/analytics/client/DeviceInfo.h"
#include "services/analytics/client/RuvuDiverConfig.h"
#include "services/base/tools/InstallData.h"

#include <functional>
#include <optional>
#include <span>
#include <string>

namespace Kivorra::RuvuDiverPackage {

enum class EventType { DefaultEvent = 0, CustomEvent = 1 };

/// Unescaped. One without a value is not written, but counts towards the rule's limit.
struct EventParameter {
    std::string_view key;
    std::optional<std::string> value;
};

using SendCallback = std::function<void(SendResult)>;

/// What every record says about this install and run.
struct EventOrigin {
    std::string installTimeStamp;
    int64_t userID = 0;
    int sessionNumber = 0;
    std::string appID;
    int appVersionCode = 0;
    std::string country;
    int platform = 0;
    std::string deviceID;
    int majorVersion = 0; // of the analytics client
    int minorVersion = 0;
    std::optional<InstallRefererData> installSource;
    std::optional<int> abTestId;
    std::optional<int> abTestVariantId;
    DeviceType deviceType = DeviceType::phone;
};

/// One tracked event.
struct RuvuDiverEvent {
    std::string eventName;
    EventType eventType = EventType::DefaultEvent;
    float realtimeSinceStartup = 0; // the client's clock when it was tracked
    bool isTrimmed = false;         // a parameter value was cut
    bool mandatoryEvent = false;    // kept across runs until the server has accepted it
    std::string eventParametersJson;
    int eventParametersCount = 0;
    SendCallback sendResultAction;

    void SetEventParameters(std::span<const EventParameter> parameters);
    void Report(SendResult result) const;
    /// For the pool: keeps the texts' memory.
    void Reset();

    /// The record on the wire. `configTimestamp` is the server time at which the client's clock was 0.
    std::string ToJson(const EventOrigin& origin, int64_t configTimestamp) const;
};

} // namespace Kivorra::RuvuDiverPackage
