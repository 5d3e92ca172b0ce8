/*
 * Plays an ad network without a network: a load waits a fixed time and then marks the ad's type as
 * loaded. ShowAd for a full-screen type only sets the state and a flag; the next Update takes the
 * flag, gives the controller its callback and opens the card. The button pressed comes back
 * through EventAdClosed. A panel skips that path and only sets a flag in the controller.
 */
#include "services/ads/testads/TestAdsWrapper.h"

#include "services/ads/testads/TestAdsController.h"

namespace Kivorra {

namespace {

constexpr float kLoadTime = 0.5f; // seconds

bool HasCard(const AdData& ad)
{
    return ad.type == AdData::TYPE_INTERSTITIAL || ad.type == AdData::TYPE_INTERSTITIAL_VIDEO ||
           ad.type == AdData::TYPE_VIDEO;
}

} // namespace

AppConfigAdNetwork TestAdsWrapper::GetAdnetworkParameters()
{
    return {SERVICE_TEST_ADS, "testads", "Test Ads", {.enabled = true, .allow_no_comp = true}};
}

void TestAdsWrapper::Init()
{
    AppConfigAdNetwork network = GetAdnetworkParameters();
    network.title = "Test ads"; // as the console and analytics name it
    SetData(network);
    SetState(State::Enabled);
}

bool TestAdsWrapper::LoadAd(const std::shared_ptr<AdData>& ad, const AdPreferences&)
{
    if (ad->GetState() != AdData::State::Empty)
        return false;
    ad->SetStartedLoading(); // other types are left to the core's time-out
    if (!HasCard(*ad) && ad->type != AdData::TYPE_PANEL)
        return false;
    engine::StartRoutine(FinishLoading(ad)); // adapters last as long as the run
    return true;
}

engine::Routine TestAdsWrapper::FinishLoading(std::shared_ptr<AdData> ad)
{
    co_await engine::RealSeconds(kLoadTime);
    // The ad can pass to another service during the wait, and this adapter must not then mark it
    // as loaded.
    if (ad->Service() != this) // the real ads are back
        co_return;
    SetAdLoaded(ad->type);
    TrackAdLoaded(*ad);
}

bool TestAdsWrapper::ShowAd(const std::shared_ptr<AdData>& ad)
{
    AdService::ShowAd(ad);
    if (ad->type == AdData::TYPE_PANEL) {
        TestAdsController::Instance()->ShowPanelAd();
        return true;
    }
    if (!HasCard(*ad))
        return false;
    SetState(State::ShowingAd);
    tryShowAd = true;
    // Emptied at the start of the show, because LoadAd refuses an ad that is not Empty.
    ad->SetEmpty();
    UpdateSessionAdStats(ad->type);
    return true;
}

void TestAdsWrapper::HidePanelAd(bool) { TestAdsController::Instance()->HidePanelAd(); }

void TestAdsWrapper::Update()
{
    // Reading the flag also clears it, so one ShowAd opens one card.
    if (!std::exchange(tryShowAd, false))
        return;
    TestAdsController& controller = *TestAdsController::Instance();
    controller.SetCloseCallback({this, &TestAdsWrapper::EventAdClosed}); // there may be several of these adapters
    if (const AdLocation* location = LocationShowing())
        controller.ShowAd(location->ad->type, location->keyword);
    else
        controller.ShowAd("undefined", "undefined");
}

} // namespace Kivorra
