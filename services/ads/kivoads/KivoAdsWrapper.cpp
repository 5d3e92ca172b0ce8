/*
 * Connects the KivoAds client to the mediation as an ad service. A table row per ad type holds its
 * event prefix and client functions; Init starts the client and subscribes the handlers for each
 * row. LoadAd and ShowAd only start an operation, and its outcome arrives later in the On
 * handlers, which update the ad units, the tracking and the service state. ShowAd resets the
 * completed flag, OnOpened sets it anew, and OnClosed reports it.
 */
#include "services/ads/kivoads/KivoAdsWrapper.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/scene/Template.h"
#include "services/ads/AdServices.h"
#include "services/ads/kivoads/KivoAds.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/base/GeneratorConstants.h"
#include "services/base/SavedData.h"
#include "services/base/TextUtils.h"
#include "services/base/config/AppConfig.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/SDKDebug.h"

#include <algorithm>

namespace Kivorra {

/// How one mediation ad type maps onto the client.
struct KivoAdsWrapper::AdKind {
    std::string_view type;
    std::string_view eventPrefix; // of its KivoAdsEvent::EventId names
    std::string_view sharesPoolWith;
    void (*load)();
    void (*show)();
    void (*showCached)();

    std::string Word() const { return TextUtils::Replace(std::string(type), "_", " "); } // in log lines
    // The types that are filled and emptied together. The two video kinds name each other, so
    // TYPE_VIDEO yields itself and TYPE_INTERSTITIAL_VIDEO; a kind without a partner yields only
    // itself.
    std::vector<std::string_view> Pool() const
    {
        return sharesPoolWith.empty() ? std::vector{type} : std::vector{type, sharesPoolWith};
    }
};

namespace {

using AdKind = KivoAdsWrapper::AdKind;
using EventId = KivoAdsEvent::EventId;

// Subscriptions keep references to these rows, so the table needs static lifetime. The panel has
// no show functions because ShowAd handles it before either pointer is used.
constexpr AdKind kKinds[] = {
    {AdData::TYPE_INTERSTITIAL,
     "INTERSTITIAL_",
     {},
     KivoAds::LoadInterstitial,
     KivoAds::ShowInterstitial,
     KivoAds::ShowCachedInterstitial},
    {AdData::TYPE_INTERSTITIAL_VIDEO, "INTERSTITIAL_VIDEO_", AdData::TYPE_VIDEO, KivoAds::LoadInterstitialVideo,
     KivoAds::ShowInterstitialVideo, KivoAds::ShowCachedInterstitialVideo},
    {AdData::TYPE_VIDEO, "REWARDED_VIDEO_", AdData::TYPE_INTERSTITIAL_VIDEO, KivoAds::LoadRewardedVideo,
     KivoAds::ShowRewardedVideo, KivoAds::ShowCachedRewardedVideo},
    {AdData::TYPE_PLAYABLE, "PLAYABLE_", {}, KivoAds::LoadPlayable, KivoAds::ShowPlayable, KivoAds::ShowCachedPlayable},
    {AdData::TYPE_PANEL, "PANEL_", {}, KivoAds::LoadPanel, nullptr, nullptr}};

engine::PerRun<engine::Event<const std::optional<ConversionModel>&>> conversionModelUpdated;

// Null for a type that has no row; callers must check.
const AdKind* KindOf(const AdData& ad)
{
    const auto* kind = std::ranges::find(kKinds, ad.type, &AdKind::type);
    return kind == std::end(kKinds) ? nullptr : kind;
}

void Log(std::string message) { SDKDebug::Log(SDKDebug::ServiceName::KivoAds, std::move(message)); }

void OnConversionModelUpdate(const KivoAdsEvent&)
{
    Log("KivoAds: Conversion model updated");
    // The event's text is not used: the model is fetched from the bridge, and only if somebody
    // listens. Subscribers may get nullopt.
    if (conversionModelUpdated->HasSubscribers())
        (*conversionModelUpdated)(KivoAds::GetConversionModel());
}

// Checks for the console once a second. With 5 attempts it looks five times with four waits
// between, and gives up after about four seconds.
engine::Routine AddDebugConsoleTab(int attempts)
{
    while (!DebugConsole::Instance()) {
        if (--attempts < 1)
            co_return;
        co_await engine::RealSeconds(1);
    }
    if (const auto* tab = engine::Assets::Find<engine::Template>("Prefabs/DebugConsole_ContentKivoAds")) {
        // Removing first makes a repeated run replace the tab.
        DebugConsole::RemoveTab("KivoAds");
        DebugConsole::AddTab("KivoAds", tab->Root());
    }
}

} // namespace

KivoAdsWrapper::KivoAdsWrapper() : AdService(SERVICE_KIVOADS)
{
    // Subscribed here and not in Init, so that messages the library logs while it is being
    // initialized are already passed on.
    KivoAds::On(EventId::LOGGED_MESSAGE).Add(this, [](const KivoAdsEvent& e) { Log("KivoAds (native): " + e.data); });
}

void KivoAdsWrapper::RegisterAdService() { AdServices::RegisterAdService(std::make_unique<KivoAdsWrapper>()); }

engine::Event<const std::optional<ConversionModel>&>& KivoAdsWrapper::ConversionModelUpdatedEvent()
{
    return *conversionModelUpdated;
}

// The order matters: InitNativeBridge hands over the callbacks before the library starts, and
// ApplySettings passes the install tracking URL before TrackInstall. Enabled is set last, when the
// handlers are in place.
void KivoAdsWrapper::Init()
{
    SDKDebug::InitDebugService(SDKDebug::ServiceName::KivoAds);
    KivoAds::InitNativeBridge();
    if (!GeneratorConstants::SHARED_DATA_NAME.empty())
        KivoAds::Bridge().InitSharedData(std::string(GeneratorConstants::SHARED_DATA_NAME));
    KivoAds::Init();
    KivoAds::ApplySettings(AppConfig::Settings(), SDKDebug::IsServiceInTestMode(SDKDebug::ServiceName::KivoAds));
    for (const AdKind& kind : kKinds)
        Subscribe(kind);
    KivoAds::On(EventId::CONVERSION_MODEL_UPDATE).Add(&OnConversionModelUpdate);
    if (SavedData::FirstRun())
        KivoAds::Bridge().TrackInstall();
    Log("KivoAds: Initialization sucessful");
    engine::StartRoutine(AddDebugConsoleTab(5));
    SetState(State::Enabled);
}

// Finds events by composing their names: "PANEL_" and "SHOW" give PANEL_SHOW, while "PANEL_OPENED"
// names no id and is skipped. The handlers keep a reference to kind, so it must be a row of
// kKinds.
void KivoAdsWrapper::Subscribe(const AdKind& kind)
{
    struct Reaction {
        std::string_view eventSuffix;
        std::string_view word; // in the log
        Handler handler;
    };
    // Static because the subscribed lambdas refer to its elements after Subscribe has returned.
    static constexpr Reaction kReactions[] = {
        {"LOADED", "loaded", &KivoAdsWrapper::OnLoaded}, {"OPENED", "opened", &KivoAdsWrapper::OnOpened},
        {"SHOW", "show", &KivoAdsWrapper::OnOpened},     {"CLICKED", "clicked", &KivoAdsWrapper::OnClicked},
        {"CLICK", "click", &KivoAdsWrapper::OnClicked},  {"COMPLETED", "completed", &KivoAdsWrapper::OnCompleted},
        {"CLOSED", "closed", &KivoAdsWrapper::OnClosed}, {"NOFILL", "no fill", &KivoAdsWrapper::OnNoFill},
        {"ERROR", "error", &KivoAdsWrapper::OnError},    {"CACHED", "cached", &KivoAdsWrapper::OnCached}};

    for (const Reaction& reaction : kReactions) {
        const auto id = engine::FromName<EventId>(fmt::format("{}{}", kind.eventPrefix, reaction.eventSuffix));
        if (!id) // not every kind has every event
            continue;
        KivoAds::On(*id).Add(this, [this, &kind, &reaction](const KivoAdsEvent& event) {
            const bool hasMessage = reaction.word == "error" && kind.type != AdData::TYPE_PANEL;
            Log(fmt::format("KivoAds: Event {} ad {}{}", kind.Word(), reaction.word,
                            hasMessage ? " with message: " + event.data : ""));
            (this->*reaction.handler)(kind, event.data);
        });
    }
}

// True means that the request was passed on, not that an ad is there. A unit that is not Empty is
// refused, which keeps a loading or loaded one from being requested again.
bool KivoAdsWrapper::LoadAd(const std::shared_ptr<AdData>& ad, const AdPreferences&)
{
    const AdKind* kind = KindOf(*ad);
    if (!kind || ad->GetState() != AdData::State::Empty)
        return false;
    // Remembered per kind for ReportLoad, and before the load starts, so that even an immediate
    // answer finds its unit.
    lastAdData[kind->type] = ad;
    Log("KivoAds: Load " + kind->Word() + " ad");
    ad->SetStartedLoading();
    try {
        kind->load();
        return true;
    } catch (const std::exception& error) {
        Log(std::string("KivoAds LoadAd exception: ") + error.what());
        return false;
    }
}

// True is returned only with the state moved to ShowingAd. A panel leaves the state alone and
// gives false even though its show was requested.
bool KivoAdsWrapper::ShowAd(const std::shared_ptr<AdData>& ad)
{
    // Read before anything below can change the unit. A loaded ad takes precedence over a cached
    // one.
    const bool useCache = ad->GetState() != AdData::State::Loaded && ad->IsAdCached();
    AdService::ShowAd(ad);
    const AdKind* kind = KindOf(*ad);
    if (!kind)
        return false;
    Log("KivoAds: Show " + kind->Word() + " ad");
    const State before = GetState();
    try {
        if (kind->type == AdData::TYPE_PANEL) {
            KivoAds::ShowPanel(true);
            return false;
        }
        SetState(State::ShowingAd);
        // Keeps the result of the previous ad from counting for this one.
        completed = false;
        if (useCache) {
            kind->showCached();
            return true;
        }
        // An interstitial empties just the given unit. A video empties both types of its pool,
        // matching OnLoaded, which marks both as loaded by one ad.
        if (kind->type == AdData::TYPE_INTERSTITIAL)
            ad->SetEmpty();
        else
            for (const std::string_view type : kind->Pool())
                SetAdEmpty(type);
        kind->show();
        return true;
    } catch (const std::exception& error) {
        Log(std::string("KivoAds ShowAd exception: ") + error.what());
        // Undoes ShowingAd, which would otherwise stay set for an ad that never opened. The units
        // emptied above stay empty.
        SetState(before);
        return false;
    }
}

void KivoAdsWrapper::HidePanelAd(bool showAnimation)
{
    Log("KivoAds: Hide panel ad");
    KivoAds::HidePanel(showAnimation);
}

void KivoAdsWrapper::OnLoaded(const AdKind& kind, const std::string&)
{
    for (const std::string_view type : kind.Pool())
        SetAdLoaded(type);
    TrackEvent(EventType::Loaded, kind.type);
    ReportLoad(kind);
}

void KivoAdsWrapper::OnOpened(const AdKind& kind, const std::string&)
{
    // A panel does not occupy the screen state, so it is tracked as shown without AdStarted.
    if (kind.type != AdData::TYPE_PANEL) {
        AdStarted();
        completed = kind.type == AdData::TYPE_INTERSTITIAL; // a still picture has no end to reach
    }
    const std::optional<double> rate = TryGetImpressionRate(kind.type);
    const ImpressionData impression{
        .adPlatform = "KivoAds", .adFormat = std::string(kind.type), .currency = "USD", .value = rate.value_or(0)};
    // Without a known rate no impression is passed at all, rather than one worth 0.
    TrackEvent(EventType::Show, kind.type, rate ? &impression : nullptr);
}

void KivoAdsWrapper::OnClicked(const AdKind& kind, const std::string&) { TrackEvent(EventType::Click, kind.type); }

void KivoAdsWrapper::OnClosed(const AdKind& kind, const std::string&)
{
    // An interstitial comes here with true from OnOpened; a video has false from there unless that
    // changed before closing.
    AdCompleted(completed);
    TrackEvent(EventType::Finished, kind.type);
}

void KivoAdsWrapper::OnNoFill(const AdKind& kind, const std::string&)
{
    // Only the kind that got no fill is emptied; its pool partner keeps its state.
    SetAdEmpty(kind.type);
    ReportLoad(kind, "nofill");
}

/// Leaves the unit as it is: a failed load ends with the core's time-out.
void KivoAdsWrapper::OnError(const AdKind& kind, const std::string& message)
{
    if (kind.type == AdData::TYPE_PANEL)
        return ReportLoad(kind, "error");
    // AdShowing() is dereferenced only while an ad is showing. An error of another kind must not
    // end the ad on screen.
    const bool isOnScreen = GetState() == State::ShowingAd && AdShowing()->type == kind.type;
    // A message containing TIMEOUT_ERROR is reported but does not end the showing ad; other errors
    // complete it as not finished.
    if (isOnScreen && message.find("TIMEOUT_ERROR") == message.npos)
        AdCompleted(false);
    ReportLoad(kind, message);
}

void KivoAdsWrapper::OnCached(const AdKind& kind, const std::string&)
{
    // Sets the mark that ShowAd reads to choose showCached, for both types of a video pool.
    for (const std::string_view type : kind.Pool())
        SetAdCached(type);
}

void KivoAdsWrapper::ReportLoad(const AdKind& kind, std::optional<std::string> failReason)
{
    // Reports nothing for a kind that LoadAd never requested. No reason stands for success, as
    // from OnLoaded. The entry is kept, so later reports go to the same unit until the next LoadAd
    // of that kind.
    if (const auto last = lastAdData.find(kind.type); last != lastAdData.end())
        TrackAdLoaded(*last->second, std::move(failReason));
}

} // namespace Kivorra
