#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "services/analytics/client/RuvuDiverEvent.h"

namespace engine {
struct WebAnswer;
}

namespace Kivorra::RuvuDiverPackage {

/// The analytics client. It downloads the server's rules once per run, and is initialized when it also knows the A/B
/// assignment, the install referrer and the device id. Until then events wait; without rules nothing is ever sent.
class RuvuDiverWrapper final : public engine::Component {
public:
    struct TrackOptions {
        EventType type = EventType::DefaultEvent;
        SendCallback onResult;
        bool isTrimmed = false;
        bool isMandatory = false;
    };

    static void TryTrackEvent(std::string_view eventName, std::span<const EventParameter> parameters,
                              TrackOptions options);

    /// The values that every record is filled with at send time. Null before initialization.
    static const EventOrigin* GetEmptyEvent();

    static bool IsInitialized();
    static engine::Event<>& OnInitialized(); // raised once
    /// Null until the rules have arrived.
    static const RuvuDiverConfig* Config();
    static const EventConfig* GetConfigForEvent(std::string_view eventName);
    /// The client's clock: real seconds since the rules arrived; before that, since the launch.
    static float RealtimeSinceStartup();

    void Created() override;
    void Started() override;

private:
    void LoadConfig();
    void OnConfigAnswer(const std::string& url, const engine::WebAnswer& answer);
    engine::Routine Initialize(RuvuDiverConfig config);
    void OnInstallReferer(const InstallRefererData& referrer);
    void OnDeviceId(const std::string& id);

    std::optional<InstallRefererData> installSource; // none for an install that no campaign led to
    bool installSourceLoaded = false;
    std::optional<std::string> deviceId;
};

} // namespace Kivorra::RuvuDiverPackage
