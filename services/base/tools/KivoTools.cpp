/*
 * Connects the app to the native tools library through a replaceable bridge. The bridge, the first
 * instance and the events live in one shared state. Requests go out through the bridge; answers
 * come back as a key with a text value, which is dispatched to an event or to the encrypted store.
 * SetBridge has to run before the first component is created, because creation initialises the
 * bridge and builds the store on it.
 */
#include "services/base/tools/KivoTools.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Time.h"
#include "services/analytics/RuvuDiverListener.h"
#include "services/base/KivoLogger.h"
#include "services/base/SavedData.h"
#include "services/base/SystemUtils.h"
#include "services/base/config/AppConfig.h"
#include "services/base/tools/KivoToolsDummy.h"
#include "services/devtools/SDKDebug.h"

#include <algorithm>
#include <cstdlib>

using Kivorra::Logging::KivoLogger;

namespace Kivorra {

namespace {

// Three days, or 259200 seconds: the age up to which a click can still be credited with an
// install.
constexpr int64_t kTrackerLifetime = 72 * 3600; // seconds

// The envelope of a native event. How the value is read depends on the key: plain text, a referrer
// string or, for async values, JSON nested as text.
struct KivoToolsEventData {
    std::string key;
    std::string value;

    void Fields(engine::FieldVisitor& f)
    {
        f("key", key);
        f("value", value);
    }
};

// The events live here and not in the component, so listeners can subscribe before an instance
// exists. The dummy gives Bridge() an object to return when no platform bridge has been set.
struct State {
    engine::Ref<KivoTools> instance;
    std::unique_ptr<IKivoToolsNativeBridge> bridge = std::make_unique<KivoToolsDummy>();
    engine::Event<const std::string&> onReceivedDeviceAppSetId;
    engine::Event<const InstallRefererData&> onReceivedInstallReferer;
    engine::Event<const std::string&> onReceivedANR;
};
engine::PerRun<State> state;

} // namespace

KivoTools* KivoTools::Instance() { return state->instance.Get(); }
IKivoToolsNativeBridge& KivoTools::Bridge() { return *state->bridge; }

void KivoTools::SetBridge(std::unique_ptr<IKivoToolsNativeBridge> bridge)
{
    assert(!state->instance && "the bridge is already in use");
    state->bridge = std::move(bridge);
}

engine::Event<const std::string&>& KivoTools::OnReceivedDeviceAppSetId() { return state->onReceivedDeviceAppSetId; }
engine::Event<const InstallRefererData&>& KivoTools::OnReceivedInstallReferer()
{
    return state->onReceivedInstallReferer;
}
engine::Event<const std::string&>& KivoTools::OnReceivedANR() { return state->onReceivedANR; }

std::string KivoTools::GetDeviceLanguage()
{
    if (std::string tag = Bridge().GetDeviceLanguage(); !tag.empty())
        return tag;
    // The first variable that is set and not empty decides. "de_CH.UTF-8@euro" is cut at the '.'
    // to "de_CH" and becomes "de-CH"; "C.UTF-8" is cut to "C" and gives "en".
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (!value || !*value)
            continue;
        std::string tag(value); // "de_CH.UTF-8@euro"
        tag.resize(std::min(tag.find_first_of(".@"), tag.size()));
        std::ranges::replace(tag, '_', '-');
        return tag == "C" || tag == "POSIX" ? "en" : tag;
    }
    return "en";
}

void KivoTools::Created()
{
    // A second instance on another object takes that object down with it; on the same object just
    // this component is disabled, as destroying the object would remove the first instance too.
    // Either way it gets no store, so the value methods must be called on Instance().
    if (state->instance) {
        if (&state->instance->GetObject() != &GetObject())
            engine::Destroy(GetObject());
        return SetEnabled(false);
    }
    state->instance = this;
    store.emplace(*this, Bridge());
    Bridge().Init(Name());
    Bridge().SetPlatformName(std::string(AppConfig::PlatformName()));
    Bridge().SetProductionAppId(AppConfig::ProductionAppId());
    // Runs after Init, since the report already queries the native library's click records.
    if (SavedData::FirstRun())
        ReportCrossPromotionInstall();
    engine::Scenes::Keep(GetObject());
}

void KivoTools::Started()
{
    SDKDebug::InitDebugService(SDKDebug::ServiceName::KivoTools);
    if (SDKDebug::IsServiceInTestMode(SDKDebug::ServiceName::KivoTools))
        Bridge().SetDebugMode(true);
}

void KivoTools::ReportCrossPromotionInstall() const
{
    // Expired clicks go first so that none of them can be reported as the cause of this install.
    // Afterwards the records for this app are removed whether or not one was found, so the same
    // click is not counted again.
    Bridge().RemoveInstallTackerOlderThan(engine::Time::Utc() / 1000 - kTrackerLifetime);
    const std::string bundle = SystemUtils::GetBundleID();
    if (const auto clicks = GetInstallTrackerByTarget(bundle); !clicks.empty())
        RuvuDiverListener::TrackInstall(clicks.front());
    Bridge().RemoveInstallTackerByTarget(bundle);
}

std::vector<InstallTrackerData> KivoTools::GetInstallTrackerByTarget(Text target) const
{
    std::vector<InstallTrackerData> records;
    engine::FromJson(Bridge().GetInstallTrackerByTarget(target), records);
    return records;
}

void KivoTools::RequestInstallReferer()
{
    // With a stored copy the event is raised before this returns, so listeners must be subscribed
    // beforehand. Otherwise the bridge is asked, and its answer arrives through TryInvokeEvent.
    if (const auto stored = InstallRefererData::TryGetFromSavedData())
        state->onReceivedInstallReferer(*stored);
    else
        Bridge().RequestInstallReferer();
}

void KivoTools::GetValueAsync(Text key, std::function<void(Text)> done, Text fallback)
{
    store->GetValueAsync(key, std::move(done), fallback);
}

void KivoTools::SetValueAsync(Text key, Text value, std::function<void(bool)> done)
{
    store->SetValueAsync(key, value, std::move(done));
}

void KivoTools::OnReceiveNativeEvent(std::string_view json)
{
    KivoToolsEventData event;
    // Text that cannot be parsed is logged, whereas empty text or an event without a key is
    // dropped silently.
    if (!json.empty() && !engine::FromJson(json, event))
        KivoLogger::LogError(fmt::format("Malformed native event: {}", json));
    else if (!event.key.empty())
        TryInvokeEvent(event.key, event.value);
}

void KivoTools::TryInvokeEvent(std::string_view key, Text value)
{
    if (key == IKivoToolsNativeBridge::kReceivedDeviceAppSetId) {
        state->onReceivedDeviceAppSetId(value);
    } else if (key == IKivoToolsNativeBridge::kReceivedInstallReferer) {
        const InstallRefererData referrer = InstallRefererData::Parse(value);
        // An empty answer still reaches the listeners, as a record with empty parts, but is not
        // saved, so the next request asks the bridge again.
        if (!value.empty())
            referrer.Save();
        state->onReceivedInstallReferer(referrer);
    } else if (key == IKivoToolsNativeBridge::kReceivedAsyncValue) {
        if (KivoToolsAsyncData answer; engine::FromJson(value, answer))
            store->Receive(std::move(answer));
        else
            KivoLogger::LogError(fmt::format("Failed invoking '{}' event. Too few event arguments provided.", key));
    } else if (key == IKivoToolsNativeBridge::kReceivedANR) {
        state->onReceivedANR(value);
    } else {
        KivoLogger::LogWarning(fmt::format("Event not registered. Received Key = {}, Values = {}.", key, value));
    }
}

} // namespace Kivorra
