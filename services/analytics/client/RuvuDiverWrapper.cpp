/*
 * Runs the analytics client: it fetches the server's configuration, gathers what identifies this
 * install, and passes tracked events through the send check to EventSender. Created starts the
 * download, OnConfigAnswer validates the answer, and the Initialize routine waits for the A/B
 * test, the install referrer and the device id before it creates the sender. Until then
 * TryTrackEvent queues events; afterwards it checks and sends them directly. They all share the
 * `client` state, in which the presence of `sender` means initialized.
 */
#include "services/analytics/client/RuvuDiverWrapper.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Web.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Template.h"
#include "engine/time/Time.h"
#include "services/analytics/DefaultEvents.h"
#include "services/analytics/client/EventSender.h"
#include "services/analytics/client/InstallIdentity.h"
#include "services/analytics/client/Logger.h"
#include "services/base/SavedData.h"
#include "services/base/ServiceSettings.h"
#include "services/base/SystemUtils.h"
#include "services/base/config/ABTesting.h"
#include "services/base/config/AppConfig.h"
#include "services/base/tools/KivoTools.h"
#include "services/devtools/PackageVersions.h"

#include <algorithm>
#include <ranges>

namespace Kivorra::RuvuDiverPackage {

namespace {

constexpr float kPollPause = 0.1f;           // seconds
constexpr size_t kLargestConfig = 1'000'000; // bytes

// The order of members matters: `sender` keeps references to `config` and `pool`, so it is
// declared after them and destroyed before them.
struct Client {
    engine::Ref<RuvuDiverWrapper> instance;
    std::optional<RuvuDiverConfig> config;
    bool isOffline = false; // the settings name no server, so no event could ever be sent
    double realtimeOffset = 0;
    EventSender::Pool pool{[] { return std::make_unique<RuvuDiverEvent>(); }, {}, &RuvuDiverEvent::Reset};
    EventSender::Batch waitingEvents;  // tracked before initialization, not yet checked
    std::optional<EventSender> sender; // from initialization on
    engine::Event<> onInitialized;
};
engine::PerRun<Client> client;

// Does not release the event, which still belongs to the caller. The result is false so that the
// check can return it directly.
bool Refuse(const RuvuDiverEvent& event, SendResult result, std::string_view reason)
{
    Logger::LogError("CanSendEvent(RuvuDiverEvent) - ", fmt::format("{}, {}", event.eventName, reason));
    event.Report(result);
    return false;
}

/// The send check. Counts an event that passes; reports the result of one that does not.
bool CanSendEvent(const RuvuDiverEvent& event)
{
    using enum SendResult;
    // Needs a loaded configuration, which its callers have because they run only once the sender
    // exists.
    RuvuDiverConfig& config = *client->config;
    const float now = RuvuDiverWrapper::RealtimeSinceStartup();
    if (config.maxSessionLength < now)
        return Refuse(event, FailedSessionTooLong, "Session is too long!");
    if (event.eventType == EventType::DefaultEvent && !config.defaultEventsEnabled)
        return Refuse(event, FailedEventTypeDisabled, "Default events disabled!");
    if (event.eventType == EventType::CustomEvent && !config.customEventsEnabled)
        return Refuse(event, FailedEventTypeDisabled, "Custom events disabled!");
    EventConfig* rule = config.Find(event.eventName);
    if (!rule)
        return Refuse(event, FailedEventConfigDoesNotExist, "Cannot send event!\nEvent config is null");
    const SendResult result = rule->Check(InstallIdentity::UserPercentage(), event.eventParametersCount);
    if (result == FailedParameterCountExceeded)
        return Refuse(event, result, "Cannot send event! Optional parameters count is higher than allowed!");
    if (result != Success)
        return Refuse(event, result, fmt::format("Cannot send event!\n{}", engine::NameOf(result)));
    // Counts before the server has answered, so an event whose post fails has still used up its
    // place. EventSender posts it again without another check.
    rule->Count(event.realtimeSinceStartup, now);
    return true;
}

void SendEvent(std::unique_ptr<RuvuDiverEvent> event)
{
    if (!CanSendEvent(*event))
        return client->pool.Release(std::move(event));
    Logger::LogInfo("SendEvent(RuvuDiverEvent) - ",
                    event->eventName +
                        (client->sender->HasCachedEvents() ? ", sending event with cached events." : ", event sent."));
    EventSender::Batch batch;
    batch.push_back(std::move(event));
    client->sender->Send(std::move(batch));
}

/// Checks the newest first, so that they are the ones sent when a rule's count runs short.
void TrySendCachedEvents()
{
    // Takes the list over before any callback runs, so an event tracked from a callback cannot
    // change the list being walked.
    EventSender::Batch events = std::exchange(client->waitingEvents, {});
    // With a limit of 2 and three waiting events, the oldest is refused. Release takes over the
    // refused event, and erase then removes its empty slot; the rest stay in order, oldest first.
    for (auto& event : events | std::views::reverse)
        if (!CanSendEvent(*event))
            client->pool.Release(std::move(event));
    std::erase(events, nullptr);
    Logger::LogInfo("TrySendCachedEvents() - ", fmt::format("sending {} events", events.size()));
    client->sender->Send(std::move(events));
}

/// All of the origin that needs no answer from the device.
EventOrigin DescribeInstall(const RuvuDiverConfig& config)
{
    EventOrigin origin{.installTimeStamp = InstallIdentity::InstallTimestamp(config.timestamp),
                       .userID = InstallIdentity::UserID(),
                       .sessionNumber = SavedData::SessionNum(),
                       .appID = std::string(AppConfig::AppId()),
                       .appVersionCode = SystemUtils::ConvertVersionStringToCode(SystemUtils::GetVersion()),
                       .country = config.country,
                       .platform = config.platformId,
                       .majorVersion = RuvuDiverPackageVersions::GetMajorVersion(),
                       .minorVersion = RuvuDiverPackageVersions::GetMinorVersion(),
                       .deviceType = DeviceInfo::GetDeviceType()};
    // Read once per run, so the A/B test has to be settled by now. Without an enabled test both
    // ids stay unset and the record omits them.
    if (ABTesting::GetState() == ABTesting::State::Enabled && ABTesting::TestId() != 0) {
        origin.abTestId = ABTesting::TestId();
        origin.abTestVariantId = ABTesting::VariantId();
    }
    return origin;
}

} // namespace

void RuvuDiverWrapper::TryTrackEvent(std::string_view eventName, std::span<const EventParameter> parameters,
                                     TrackOptions options)
{
    // Without a server the event is dropped and onResult is not called.
    if (client->isOffline)
        return;
    // A pooled event can still carry the type, time and flags of its last use, since Reset leaves
    // them, so they are all set again here.
    std::unique_ptr<RuvuDiverEvent> event = client->pool.Get();
    event->eventName = eventName;
    event->eventType = options.type;
    event->realtimeSinceStartup = RealtimeSinceStartup();
    event->isTrimmed = options.isTrimmed;
    event->mandatoryEvent = options.isMandatory;
    event->SetEventParameters(parameters);
    event->sendResultAction = std::move(options.onResult);
    if (IsInitialized())
        SendEvent(std::move(event));
    else
        client->waitingEvents.push_back(std::move(event));
}

const EventOrigin* RuvuDiverWrapper::GetEmptyEvent() { return client->sender ? &client->sender->Origin() : nullptr; }

bool RuvuDiverWrapper::IsInitialized() { return client->sender.has_value(); }
engine::Event<>& RuvuDiverWrapper::OnInitialized() { return client->onInitialized; }
const RuvuDiverConfig* RuvuDiverWrapper::Config() { return client->config ? &*client->config : nullptr; }

const EventConfig* RuvuDiverWrapper::GetConfigForEvent(std::string_view eventName)
{
    return client->config ? client->config->Find(eventName) : nullptr;
}

float RuvuDiverWrapper::RealtimeSinceStartup() { return float(engine::Time::SinceStart() - client->realtimeOffset); }

void RuvuDiverWrapper::Created()
{
    // The first instance stays; a later one removes itself without loading a configuration.
    if (client->instance) {
        SetEnabled(false);
        return engine::Destroy(*this);
    }
    client->instance = this;
    // Has to precede LoadConfig: the first-run mark must exist when the first configuration's time
    // is read.
    InstallIdentity::Init();
    LoadConfig();
}

void RuvuDiverWrapper::Started()
{
    SDKDebug::InitDebugService(SDKDebug::ServiceName::RuvuDiver);
    // Both handlers are added before the requests, so an answer that comes at once is not missed.
    KivoTools::OnReceivedInstallReferer().Add(this, &RuvuDiverWrapper::OnInstallReferer);
    KivoTools::OnReceivedDeviceAppSetId().Add(this, &RuvuDiverWrapper::OnDeviceId);
    if (KivoTools* tools = KivoTools::Instance()) {
        tools->RequestInstallReferer();
        tools->RequestDeviceId();
    }
    const auto* tab = engine::Assets::Find<engine::Template>("Prefabs/DebugConsole_ContentRuvuDiver");
    if (tab && DebugConsole::Instance())
        DebugConsole::AddTab("RuvuDiver", tab->Root());
}

void RuvuDiverWrapper::OnInstallReferer(const InstallRefererData& referrer)
{
    KivoTools::OnReceivedInstallReferer().Remove(this, &RuvuDiverWrapper::OnInstallReferer);
    // An empty source leaves the install keys out of the record but still counts as an answer,
    // because Initialize waits for the flag below.
    if (!referrer.source.empty())
        installSource = referrer;
    installSourceLoaded = true;
}

void RuvuDiverWrapper::OnDeviceId(const std::string& id)
{
    // Only the first answer is used. An empty id counts too, since Initialize merely tests whether
    // `deviceId` holds a value.
    KivoTools::OnReceivedDeviceAppSetId().Remove(this, &RuvuDiverWrapper::OnDeviceId);
    deviceId = id;
}

void RuvuDiverWrapper::LoadConfig()
{
    const std::string& base = ServiceSettings::Get().analyticsConfig;
    client->isOffline = base.empty();
    if (client->isOffline)
        return;
    // The bundle id follows the base directly, so `analyticsConfig` has to end where that value
    // belongs in the query.
    const std::string url =
        fmt::format("{}{}&app_id={}&platform={}&cl={}", base, SystemUtils::GetBundleID(), AppConfig::AppId(),
                    AppConfig::PlatformName(), SystemUtils::GetSystemLanguageBCPCode());
    Logger::LogInfo("LoadConfig(string) - Config Link\n", url);
    engine::Web::Send({.url = url, .largestAnswer = kLargestConfig},
                      [self = engine::Ref(this), url](const engine::WebAnswer& answer) {
                          if (self)
                              self->OnConfigAnswer(url, answer);
                      });
}

void RuvuDiverWrapper::OnConfigAnswer(const std::string& url, const engine::WebAnswer& answer)
{
    if (answer.outcome != engine::WebOutcome::Success)
        return Logger::LogError("LoadConfig(string) - Could not download config\n", answer.body);
    const auto parsed = engine::Document::Parse(answer.body);
    if (const auto* error = std::get_if<engine::ParseError>(&parsed))
        return Logger::LogError("LoadConfig(string) - ", error->message);

    const engine::Node root = std::get<engine::Document>(parsed).Root();
    // Only the standard rules and the endpoint are required; a document without customEvents is
    // accepted.
    if (!root["defaultEvents"].IsList() || root["trackingEndpoint"].Text().empty())
        return Logger::LogError("Initialize(RuvuDiverConfig) - ", "Config is null");
    // A loaded configuration must not be replaced: the sender refers to it, and pointers from Find
    // lead into it.
    if (client->config)
        return Logger::LogError("Initialize(RuvuDiverConfig) - ",
                                "Config is not null, package is already initialized!");
    RuvuDiverConfig config;
    engine::ReadFields(engine::ValueOf(config), root);
    StartRoutine(Initialize(std::move(config)));
    // Relies on Initialize having set the offset before its first wait. An offset of 2.5 s is
    // passed on as 2500 ms.
    DefaultEvents::TrackRuvudiverConfigLoaded(url, static_cast<int>(float(client->realtimeOffset) * 1000));
}

engine::Routine RuvuDiverWrapper::Initialize(RuvuDiverConfig newConfig)
{
    // The document has one set of throttling values, but each rule keeps its own window and ban,
    // so the values are copied into every rule.
    if (newConfig.eventThrottlingEnabled)
        for (auto* rules : {&newConfig.defaultEvents, &newConfig.customEvents})
            for (EventConfig& rule : *rules)
                rule.EnableThrottling(newConfig.eventThrottlingWindow, newConfig.eventThrottlingThreshold);
    // Set before the waits, so Config and GetConfigForEvent already answer while events are still
    // being queued.
    client->config = std::move(newConfig);
    // Moves the zero of the client's clock: with an offset of 4 s, RealtimeSinceStartup gives 6
    // when the engine has run for 10 s. The session length limit is measured on this clock.
    client->realtimeOffset = engine::Time::SinceStart();

    while (ABTesting::GetState() == ABTesting::State::Initializing)
        co_await engine::RealSeconds(kPollPause);
    EventOrigin origin = DescribeInstall(*client->config);
    while (!installSourceLoaded || !deviceId)
        co_await engine::RealSeconds(kPollPause);
    origin.installSource = installSource;
    origin.deviceID = *deviceId;

    Logger::LogInfo("Initialize(RuvuDiverConfig) - ", "Package initialized");
    // From here on new events skip the queue. Those tracked by the listeners below therefore go
    // out before the waiting ones and use up the rules' limits first.
    client->sender.emplace(*client->config, std::move(origin), client->pool);
    // An exception from a listener must not end the routine, or the waiting events would stay
    // unsent.
    try {
        client->onInitialized();
    } catch (const std::exception& error) {
        Logger::LogError("Initialize(RuvuDiverConfig) - OnLoad Exception\n", error.what());
    }
    TrySendCachedEvents();
}

} // namespace Kivorra::RuvuDiverPackage
