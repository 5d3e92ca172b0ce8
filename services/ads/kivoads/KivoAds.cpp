/*
 * Forwards ad requests to the bridge in use and raises the library's reports as events. All state
 * sits in one Client, which the static methods share. Init is the gate: before it, loads and shows
 * are dropped, while filter and campaign calls queue up and run inside Init. Reports come in
 * through the callbacks handed over by SetEventCallbacks or by name through Receive, and both ways
 * end at the event that On returns for the id.
 */
#include "services/ads/kivoads/KivoAds.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Scenes.h"
#include "services/ads/AdServices.h"
#include "services/base/config/AppConfigSettings.h"

#include <array>

namespace Kivorra {

namespace {

using EventId = KivoAdsEvent::EventId;

struct Client {
    engine::Ref<KivoAds> instance;
    // Starting with the dummy lets Bridge() be dereferenced before a platform has called
    // SetBridge.
    std::unique_ptr<INativeBridge> bridge = std::make_unique<KivoAdsDummy>();
    bool isInitialized = false;
    std::vector<std::function<void()>> waitingForInit;
    // Indexed by the number of the event id, so kIdCount has to stay one above the highest id: 39
    // slots for ids 0 to 38.
    std::array<engine::Event<const KivoAdsEvent&>, KivoAdsEvent::kIdCount> events;
};
engine::PerRun<Client> client;

// A queued operation may run long after its caller has returned, so it must own what it uses. The
// callers below therefore capture their text by value.
void WhenInitialized(std::function<void()> operation)
{
    if (client->isInitialized)
        operation();
    else
        client->waitingForInit.push_back(std::move(operation));
}

// Holds only the id and looks the event up at each report, so handlers added after the bridge got
// its callbacks are reached too.
EventCallbackDelegate CallbackFor(EventId id)
{
    return [id](const std::string& message) { KivoAds::On(id)({id, message}); };
}

/// The bridge takes the callbacks of one ad kind in the order of their ids.
std::vector<EventCallbackDelegate> CallbacksFor(EventId first, EventId last)
{
    std::vector<EventCallbackDelegate> callbacks;
    // Both ends are included and the ids between them must be consecutive. PANEL_LOADED to
    // PANEL_ERROR is 31 to 35, which gives five callbacks with PANEL_NOFILL (34) at index 3.
    for (int id = int(first); id <= int(last); ++id)
        callbacks.push_back(CallbackFor(EventId(id)));
    return callbacks;
}

} // namespace

// The first component becomes the instance. A later one on another object destroys that whole
// object, while a second one on the same object is left alone, since destroying it would take the
// instance along.
void KivoAds::Created()
{
    if (!client->instance) {
        client->instance = this;
        engine::Scenes::Keep(GetObject());
    } else if (&client->instance->GetObject() != &GetObject()) {
        engine::Destroy(GetObject());
    }
}

// The bridge must not be null, as Bridge() dereferences it unchecked. Callbacks are not carried
// over to a new bridge, so set it before InitNativeBridge.
void KivoAds::SetBridge(std::unique_ptr<INativeBridge> bridge) { client->bridge = std::move(bridge); }
INativeBridge& KivoAds::Bridge() { return *client->bridge; }

void KivoAds::InitNativeBridge()
{
    // The library addresses its reports to this object name; without a component the fixed name
    // stands in.
    Bridge().InitNativeBridge(client->instance ? client->instance->Name() : "Kivorra");
    SetEventCallbacks();
}

void KivoAds::SetEventCallbacks()
{
    using enum EventId;
    INativeBridge& bridge = Bridge();
    bridge.SetInterstitialEventCallbacks(CallbacksFor(INTERSTITIAL_LOADED, INTERSTITIAL_CACHED));
    bridge.SetInterstitialVideoEventCallbacks(CallbacksFor(INTERSTITIAL_VIDEO_LOADED, INTERSTITIAL_VIDEO_CACHED));
    bridge.SetRewardedVideoEventCallbacks(CallbacksFor(REWARDED_VIDEO_LOADED, REWARDED_VIDEO_CACHED));
    bridge.SetPlayableEventCallbacks(CallbacksFor(PLAYABLE_LOADED, PLAYABLE_CACHED));
    bridge.SetPanelEventCallbacks(CallbacksFor(PANEL_LOADED, PANEL_ERROR));
    bridge.SetConversionModelUpdated(CallbackFor(CONVERSION_MODEL_UPDATE));
    bridge.SetMessageLoggedEventCallback(CallbackFor(LOGGED_MESSAGE));
}

// Later calls do nothing. If the bridge's Init throws, the flag stays false and the queue is kept.
void KivoAds::Init()
{
    if (client->isInitialized)
        return;
    Bridge().Init();
    // Must be set before the queue runs: an operation that makes another filter or campaign call
    // then has it executed at once, instead of adding it to a queue that nobody empties again.
    client->isInitialized = true;
    // The list is moved out first, so the loop walks a list of its own that no operation can
    // change.
    for (const auto& operation : std::exchange(client->waitingForInit, {}))
        operation();
}

// Goes straight to the bridge without asking for isInitialized. forceDebugMode can only turn debug
// mode on; the other values are passed as configured.
void KivoAds::ApplySettings(const AppConfigSettings& s, bool forceDebugMode)
{
    INativeBridge& bridge = Bridge();
    bridge.SetDebugMode(forceDebugMode || s.kivo_ads_debug_enabled);
    bridge.SetCacheIdleTimeout(s.kivo_ads_cache_idle_timeout);
    bridge.SetCacheFailedTimeout(s.kivo_ads_cache_failed_timeout);
    bridge.SetCacheHandleTimeout(s.kivo_ads_cache_handle_timeout);
    bridge.SetConnectionTimeout(s.kivo_ads_connection_timeout);
    bridge.SetVastUrl(s.kivo_ads_get_vast_url);
    bridge.SetCacheStaticLimit(s.kivo_ads_cache_static_limit);
    bridge.SetCacheVideoLimit(s.kivo_ads_cache_video_limit);
    bridge.SetCachePanelLimit(s.kivo_ads_cache_panel_limit);
    bridge.SetCachedAdsQueueLimit(s.kivo_ads_queue_limit);
    bridge.SetAutoCacheStaticState(s.kivo_ads_auto_cache_static_enabled);
    bridge.SetAutoCacheVideoState(s.kivo_ads_auto_cache_video_enabled);
    bridge.SetAutoCachePanelState(s.kivo_ads_auto_cache_panel_enabled);
    bridge.SetCachedAdsQueueState(s.kivo_ads_queue_enabled);
    bridge.SetInstallTrackingUrl(s.kivo_ads_install_tracking_url);
    bridge.SetCloseableVideo(s.kivo_ads_closable_video_enabled);
    bridge.InterstitialVideoDuration(s.kivo_ads_video_interstitial_duration);
    bridge.SetSingularEnabled(s.kivo_ads_singular_enabled);
    bridge.SetCampaignCappingState(s.kivo_ads_capping_campaign_capping_enabled);
    bridge.SetCreativeCappingState(s.kivo_ads_capping_creative_capping_enabled);
    bridge.SetGameCappingState(s.kivo_ads_capping_game_capping_enabled);
    bridge.SetCampaignInRowCappingState(s.kivo_ads_campaigns_in_a_row_capping_enabled);
    bridge.SetCreativeInRowCappingState(s.kivo_ads_capping_creative_in_a_row_capping_enabled);
    bridge.SetGameInRowCappingState(s.kivo_ads_capping_game_in_a_row_capping_enabled);
    bridge.SetCampaignMaxLoadsCappingState(s.kivo_ads_capping_max_campaigns_per_session_capping_enabled);
    bridge.SetCreativeMaxLoadsCappingState(s.kivo_ads_capping_max_creatives_per_session_capping_enabled);
    bridge.SetGameMaxLoadsCappingState(s.kivo_ads_capping_max_game_per_session_capping_enabled);
    bridge.SetCampaignsCappedByAdType(s.kivo_ads_capping_campaigns_capped_by_ad_type);
    bridge.SetCreativeCappedByAdType(s.kivo_ads_capping_creatives_capped_by_ad_type);
    bridge.SetGamesCappedByAdType(s.kivo_ads_capping_games_by_ad_type);
    bridge.SetCampaignsInRowLimit(s.kivo_ads_capping_limit_campaigns_in_a_row);
    bridge.SetCreativeInRowLimit(s.kivo_ads_capping_limit_creatives_in_a_row);
    bridge.SetGameInRowLimit(s.kivo_ads_capping_limit_games_in_row);
    bridge.SetCappingPerCampaign(s.kivo_ads_capping_by_campaign_limit);
    bridge.SetCappingPerCreative(s.kivo_ads_capping_by_creative_limit);
    bridge.SetCappingPerGame(s.kivo_ads_capping_by_game_limit);
    bridge.SetInstalledAppTracking(s.kivo_ads_installed_apps_tracking_enabled);
}

// The call through the member pointer is still virtual, so it reaches the override of the bridge
// that is set at that moment.
void KivoAds::Request(void (INativeBridge::*operation)())
{
    if (client->isInitialized)
        (Bridge().*operation)();
}

void KivoAds::ShowPanel(bool animated)
{
    // The offset is read at the time of the call, so a panel shown again gets the current one.
    if (client->isInitialized)
        Bridge().ShowPanel(animated, AdServices::GetPanelAdOffset());
}

void KivoAds::HidePanel(bool animated)
{
    if (client->isInitialized)
        Bridge().HidePanel(animated);
}

void KivoAds::AddFilter(Text filter)
{
    WhenInitialized([filter] { Bridge().AddFilter(filter); });
}

void KivoAds::RemoveFilter(Text filter)
{
    WhenInitialized([filter] { Bridge().RemoveFilter(filter); });
}

// After Init the answer is called before this method returns; earlier calls get it from within
// Init. Whatever the answer captures has to live that long.
void KivoAds::GetFilters(std::function<void(const std::vector<std::string>&)> answer)
{
    WhenInitialized([answer = std::move(answer)] { answer(Bridge().GetFilters()); });
}

void KivoAds::SetTargetAdCampaign(Text campaignId)
{
    WhenInitialized([campaignId] { Bridge().SetTargetAdCampaign(campaignId); });
}

void KivoAds::GetTargetAdCampaign(std::function<void(Text)> answer)
{
    WhenInitialized([answer = std::move(answer)] { answer(Bridge().GetTargetAdCampaign()); });
}

// The id is used as an index without a check, so it must be one of the declared ids.
engine::Event<const KivoAdsEvent&>& KivoAds::On(EventId id) { return client->events[size_t(id)]; }

void KivoAds::Receive(std::string_view receiverName, Text message)
{
    // Builds the name of each id until one matches: "OnPanelNoFillCallback" is found at 34.
    // PODUCTION_APP_ID_REQUEST is passed over, so its name is treated like an unknown one.
    for (size_t i = 0; i < KivoAdsEvent::kIdCount; ++i)
        if (const auto id = EventId(i);
            id != EventId::PODUCTION_APP_ID_REQUEST && KivoAdsEvent::ReceiverName(id) == receiverName)
            return On(id)({id, message});
}

} // namespace Kivorra
