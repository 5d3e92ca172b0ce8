/*
 * Drives the ad networks through one state machine, which lives in `core` and advances with each
 * Update. Init starts the wait for the configuration. Once that has been read, due units are
 * loaded, and ShowAd can offer a ready location to its adapter. A full-screen show is then queued
 * in `core->shows`, and the state stays ShowingAd until the adapter leaves its own ShowingAd state
 * or the time limit runs out. The caller hears of the end from FinishShows during an Update, not
 * from ShowAd itself.
 */
#include "services/ads/AdServices.h"

#include "engine/core/PerRun.h"
#include "engine/render/Camera.h"
#include "engine/sound/Sound.h"
#include "services/ads/AdInventory.h"
#include "services/ads/testads/TestAdsWrapper.h"
#include "services/ads/units/InGameAdUnit.h"
#include "services/analytics/RuvuDiverListener.h"
#include "services/base/KivoLogger.h"
#include "services/base/TextUtils.h"
#include "services/base/TimeUtils.h"
#include "services/base/config/AppConfig.h"
#include "services/base/privacy/PrivacySettings.h"
#include "services/devtools/DebugErrorText.h"

#include <algorithm>

using Kivorra::Logging::KivoLogger;
using Kivorra::TextUtils::TrueOrFalse;

namespace Kivorra {

namespace {

using State = AdServices::State;

constexpr int kDefaultNextAdDelay = 90; // seconds
constexpr float kLongestShow = 60;      // after this the game resumes, whatever the adapter reports

/// A full-screen show whose caller has not heard of its end yet.
struct Show {
    // Not owned. The adapter belongs to the inventory and must outlive this entry, because
    // FinishShows reads its state.
    AdService* service;
    AdServices::OnAdFinished onFinished;
};

struct Core {
    // In this first state Update neither runs adapters, loads units nor reads the configuration.
    State state = State::Disabled;
    bool isInitialized = false;
    AdInventory inventory;
    std::vector<engine::Ref<IAdServiceInitBlocker>> initBlockers;
    AdPreferences adLoadPreferences = AdPreferences::DefaultSettings();
    AdOffset panelOffset;

    std::vector<Show> shows; // the last is the current one; earlier ones have outlasted kLongestShow
    // Seconds left for the current show. Counts down only in ShowingAd, and a new show sets it
    // afresh.
    float adShowingStateTimer = 0;
    // Seconds until forced locations may show. It keeps falling below zero, and CanShowAd needs it
    // strictly negative, so 0 still blocks.
    double forcedAdsTimeout = 0;
    int nextAdDelay = kDefaultNextAdDelay;
    AdServices::Counters shown;
    bool gameSoundsMuted = false;
    // What UpdateVolume applied last.
    bool hasSilencedGame = false;

    std::vector<engine::Ref<InGameAdUnit>> inGameAdUnits;
    engine::Ref<engine::Camera> mainCamera;

    engine::Event<State> onStateChange;
    engine::Event<> onAdImpression;
    engine::Event<InGameAdUnit&> onAddInGameAdUnit;
    engine::Event<InGameAdUnit&> onRemoveInGameAdUnit;
    engine::Event<engine::Camera*> onCameraChange;
};
engine::PerRun<Core> core;

bool IsShowing(const AdService* service) { return service->GetState() == AdService::State::ShowingAd; }

/// Adapters call foreign code, whose exceptions must not end the game. Answers false after one.
template <class Call>
bool Guarded(std::string_view verb, const AdService& service, Call call)
{
    try {
        return call();
    } catch (const std::exception& error) {
        KivoLogger::LogError(
            fmt::format("Failed to {} ad from ad service ID: {} with error: {}", verb, service.Title(), error.what()));
        return false;
    }
}

bool MayReadAppConfig()
{
    // Only WaitingForPrivacySettings looks at the player's answers. In LoadingConfig a loaded
    // configuration is enough, provided that no blocker objects. Empty blocker references are
    // skipped.
    const bool waitsForPlayer =
        core->state == State::WaitingForPrivacySettings &&
        (PrivacySettings::IsPrivacyInitLocked() || !PrivacySettings::IsPrivacySettingsCollected());
    return !waitsForPlayer && AppConfig::GetState() == AppConfig::State::Loaded &&
           std::ranges::none_of(core->initBlockers, [](const auto& b) { return b && b->ShouldBlock(); });
}

void ReadAppConfig()
{
    // Set ahead of the early exits, so IsInitialized answers true even when the configuration
    // switches ads off.
    core->isInitialized = true;
    KivoLogger::Log(fmt::format("Initializing AdServices with age over {}, age {}, data {}",
                                TrueOrFalse(PrivacySettings::AgeOverKidsProtectionLimit()), PrivacySettings::UserAge(),
                                TrueOrFalse(PrivacySettings::ConsentToCollectData())));
    const AppConfigSettings& settings = AppConfig::Settings();
    if (!settings.ads_enabled)
        return AdServices::SetState(State::Disabled);
    core->inventory.ReadAppConfig();
    AdServices::SetTimers(settings.first_ad_delay, settings.next_ad_delay);
    // A state that is Disabled by now stands; without this test the last line would turn the ads
    // on again. A configuration without units ends the same way.
    if (core->inventory.UniqueAds().empty() || core->state == State::Disabled)
        return AdServices::SetState(State::Disabled);
    KivoLogger::Log("AdServices.ReadAppConfig 3");
    AdServices::SetState(State::Enabled);
}

void LoadDueAds(double deltaTime)
{
    // This runs only in the Enabled state, so no load is requested during a show. The result of
    // LoadAd is not used here, and an exception from one adapter does not keep the remaining units
    // from their turn.
    for (const auto& unit : core->inventory.UniqueAds())
        if (unit->IsDueForLoad(deltaTime))
            Guarded("load", *unit->Service(), [&] { return unit->Service()->LoadAd(unit, core->adLoadPreferences); });
}

/// Calls back for the shows that their adapters have ended. Disabled ads end all, as their adapters get no more frames.
void FinishShows()
{
    // An index is used because a callback may start another show, and push_back would invalidate
    // iterators. It advances only past entries that are kept, since an erase moves the next entry
    // to position i.
    for (size_t i = 0; i < core->shows.size();) {
        const bool isOnScreen = IsShowing(core->shows[i].service);
        if (isOnScreen && core->state != State::Disabled) {
            ++i;
            continue;
        }
        // Worked out before the erase, while the position still tells which show is the current
        // one. An older show that has overrun must not end the ShowingAd state of a newer one.
        const bool isAwaited = core->state == State::ShowingAd && i + 1 == core->shows.size();
        const Show show = std::move(core->shows[i]);
        core->shows.erase(core->shows.begin() + std::ptrdiff_t(i));
        // Raises the wait but never shortens it: with a delay of 90, a remaining -5 becomes 90,
        // while a remaining 120 stays 120. Shows at unforced locations count too.
        core->forcedAdsTimeout = std::max<double>(core->forcedAdsTimeout, core->nextAdDelay);
        try {
            // An adapter that is still in ShowingAd has not reported an end, so a show cut off by
            // disabled ads counts as not completed.
            if (show.onFinished)
                show.onFinished(!isOnScreen && show.service->WasAdCompleted());
        } catch (const std::exception& error) {
            KivoLogger::LogException(error.what());
        }
        // Comes after the callback, so a ShowAd call made inside the callback of the current show
        // is still turned down by CanShowAd.
        if (isAwaited)
            AdServices::SetState(State::Enabled);
    }
}

void UpdateVolume()
{
    // Goes by the adapters' states, not the core's, so the sound stays off for an ad that has
    // outlasted kLongestShow. The volume is written only when the result changes: if the game is
    // muted, the end of an ad sets nothing.
    const bool isSilent = core->gameSoundsMuted || AdServices::IsAdOnScreen();
    if (std::exchange(core->hasSilencedGame, isSilent) != isSilent)
        engine::Sound::SetMasterVolume(isSilent ? 0 : 1);
}

void CheckConfiguration(AdLocationKeyword keyword)
{
    // A keyword that the configuration does not list is passed over silently. The report is for a
    // listed location without an enabled ad, which includes an empty list, as any_of answers false
    // for it.
    const auto location = std::ranges::find(AppConfig::Ads(), keyword, &AppConfigLocation::keyword);
    if (location == AppConfig::Ads().end() || std::ranges::any_of(location->ad, &AppConfigAd::enabled))
        return;
    KivoLogger::LogError(fmt::format("App config does not contain any enabled ads for '{}' keyword", keyword));
    DebugErrorText::Show("Ad Services Error. Check Console!");
    RuvuDiverListener::TrackAdMisconfiguration(location->keyword, location->ad);
}

void BeginShow(AdService& service, AdServices::OnAdFinished onFinished)
{
    KivoLogger::Log(fmt::format("AdServices.ShowAd, service: {}, no_comp: {}, data: {}", service.ServiceId(),
                                TrueOrFalse(PrivacySettings::AgeOverKidsProtectionLimit()),
                                TrueOrFalse(PrivacySettings::ConsentToCollectData())));
    // Queued before SetState, so listeners already find the show in place. If the adapter has
    // ended it by now, the next FinishShows reports it.
    core->shows.push_back({&service, std::move(onFinished)});
    core->adShowingStateTimer = kLongestShow;
    AdServices::SetState(State::ShowingAd);
}

} // namespace

void AdServices::RegisterAdService(std::unique_ptr<AdService> adapter) { core->inventory.Register(std::move(adapter)); }
void AdServices::AddInitBlocker(engine::Ref<IAdServiceInitBlocker> blocker) { core->initBlockers.push_back(blocker); }

void AdServices::Init()
{
    SetTimers(0, kDefaultNextAdDelay);
    // A privacy wait that was set earlier is kept, because LoadingConfig would skip the check of
    // the player's answers in MayReadAppConfig.
    if (core->state != State::WaitingForPrivacySettings)
        SetState(State::LoadingConfig);
}

void AdServices::Update()
{
    const float deltaTime = Utils::TimeUtils::CappedUnscaledDeltaTime();
    core->forcedAdsTimeout -= deltaTime;
    // Runs ahead of the adapters, so a show that ends in their updates below affects the volume in
    // the next Update.
    UpdateVolume();
    // Relies on the order of the enum: 2, 3 and 4 pass, while Disabled (0) and LoadingConfig (1)
    // do not.
    if (core->state >= State::WaitingForPrivacySettings)
        for (AdService* service : core->inventory.Services())
            service->Update();
    // Frees the state but leaves the show queued. If an adapter ends its ad after 75 counted
    // seconds, the state is Enabled from 60 on and the callback comes at 75.
    if (core->state == State::ShowingAd && (core->adShowingStateTimer -= deltaTime) <= 0)
        SetState(State::Enabled);

    if (core->state == State::Enabled)
        LoadDueAds(deltaTime);
    else if ((core->state == State::LoadingConfig || core->state == State::WaitingForPrivacySettings) &&
             MayReadAppConfig())
        ReadAppConfig();
    // Runs last and in every state. An end reported by the adapters above is passed on in the same
    // Update, and callers still get their callback after a switch to Disabled.
    FinishShows();
}

void AdServices::OnApllicationPause(bool paused)
{
    for (AdService* service : core->inventory.Services())
        service->OnApplicationPause(paused);
}

State AdServices::GetState() { return core->state; }

void AdServices::SetState(State state)
{
    // The new state is stored before the listeners run, so GetState agrees with what they are
    // told. Setting the present state again notifies nobody.
    if (std::exchange(core->state, state) != state)
        core->onStateChange(state);
}

engine::Event<State>& AdServices::OnStateChange() { return core->onStateChange; }
bool AdServices::IsInitialized() { return core->isInitialized; }

bool AdServices::CanShowAd(AdLocationKeyword keyword)
{
    // These tests come first, so the configuration is checked only where an ad was otherwise
    // allowed. Under the FULL postfix only soft locations may show.
    if (core->state != State::Enabled || (AdLocation::IsLocationForced(keyword) && core->forcedAdsTimeout >= 0) ||
        (AppConfig::BundleIdPostfix() == AppConfig::BUNDLE_ID_POSTFIX_FULL && !AdLocation::IsLocationSoft(keyword)))
        return false;
    if (!core->inventory.ReadyLocations(keyword).empty())
        return true;
    CheckConfiguration(keyword);
    return false;
}

bool AdServices::ShowAd(AdLocationKeyword keyword, OnAdFinished onFinished, const AdShowParameters& parameters)
{
    if (!CanShowAd(keyword))
        return false;
    // Tries the selected locations in turn. A refusal or an exception leads to the next one, and
    // false means that none accepted.
    for (const auto& location : core->inventory.SelectLocations(keyword)) {
        const std::shared_ptr<AdData>& unit = location->ad;
        AdService& service = *unit->Service();
        unit->UpdateAdLocation(location);
        const bool isInGame = static_cast<bool>(parameters.inGameAdUnit);
        if (!Guarded("show", service,
                     [&] { return isInGame ? service.ShowInGameAd(unit, parameters) : service.ShowAd(unit); }))
            continue;
        // An in-game ad leaves the state alone and its callback is never called. Moving the
        // callback inside the loop is fine because the function returns right after.
        if (!isInGame)
            BeginShow(service, std::move(onFinished));
        return true;
    }
    return false;
}

void AdServices::HidePanelAd(bool showAnimation)
{
    // The core keeps no record of who has a panel up, so it tells every adapter; the base class
    // ignores the call.
    for (AdService* service : core->inventory.Services())
        service->HidePanelAd(showAnimation);
}

void AdServices::HideBannerAd()
{
    for (AdService* service : core->inventory.Services())
        service->HideBannerAd();
}

bool AdServices::RewardedAdsEnabled()
{
    // Until a configuration is applied, the answer is yes unless ads are disabled.
    return core->state != State::Disabled && (!AppConfig::IsApplied() || AppConfig::Settings().rewarded_ads_enabled);
}

bool AdServices::IsAdOnScreen() { return std::ranges::any_of(core->inventory.Services(), IsShowing); }

void AdServices::SetAdLoadPreferences(AdPreferences preferences) { core->adLoadPreferences = preferences; }
void AdServices::SetPanelAdOffset(AdOffset offset) { core->panelOffset = offset; }
AdOffset AdServices::GetPanelAdOffset() { return core->panelOffset; }
void AdServices::SetGameSoundsMuted(bool muted) { core->gameSoundsMuted = muted; }

AdServices::Counters& AdServices::Shown() { return core->shown; }
engine::Event<>& AdServices::OnAdImpression() { return core->onAdImpression; }

const std::vector<engine::Ref<InGameAdUnit>>& AdServices::GetInGameAdUnits() { return core->inGameAdUnits; }

void AdServices::AddInGameAdUnit(InGameAdUnit& unit)
{
    // A unit is listed once, so listeners hear of it once however often it is added.
    if (std::ranges::count(core->inGameAdUnits, engine::Ref(unit)) > 0)
        return;
    core->inGameAdUnits.push_back(unit);
    core->onAddInGameAdUnit(unit);
}

void AdServices::RemoveInGameAdUnit(InGameAdUnit& unit)
{
    if (std::erase(core->inGameAdUnits, engine::Ref(unit)) > 0)
        core->onRemoveInGameAdUnit(unit);
}

engine::Event<InGameAdUnit&>& AdServices::OnAddInGameAdUnit() { return core->onAddInGameAdUnit; }
engine::Event<InGameAdUnit&>& AdServices::OnRemoveInGameAdUnit() { return core->onRemoveInGameAdUnit; }

engine::Camera* AdServices::MainCamera() { return core->mainCamera ? core->mainCamera.Get() : engine::Camera::Main(); }

void AdServices::SetMainCamera(engine::Camera* camera)
{
    core->mainCamera = camera;
    // Passes on the argument as it is. Null restores the engine's camera in MainCamera, yet
    // listeners receive null.
    core->onCameraChange(camera);
}

engine::Event<engine::Camera*>& AdServices::OnCameraChange() { return core->onCameraChange; }

const std::vector<std::shared_ptr<AdLocation>>& AdServices::AdLocations() { return core->inventory.AdLocations(); }
const std::vector<std::shared_ptr<AdData>>& AdServices::UniqueAds() { return core->inventory.UniqueAds(); }
double AdServices::ForcedAdsTimeout() { return core->forcedAdsTimeout; }

void AdServices::SetTimers(double forcedAdsTimeout, int nextAdDelay)
{
    // Replaces the wait outright, so it can also shorten it, unlike the end of a show.
    core->forcedAdsTimeout = forcedAdsTimeout;
    core->nextAdDelay = nextAdDelay;
}

void AdServices::SetupTestAds() { core->inventory.ServeAllFrom(std::make_unique<TestAdsWrapper>()); }

} // namespace Kivorra
