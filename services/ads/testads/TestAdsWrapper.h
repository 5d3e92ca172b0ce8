#pragma once

#include "engine/time/Routine.h"
#include "services/ads/AdService.h"

namespace Kivorra {

/// An ad network for developers: every load succeeds after half a second, and a show is a card with two buttons.
/// Needs a TestAdsController.
class TestAdsWrapper final : public AdService {
public:
    TestAdsWrapper() : AdService(SERVICE_TEST_ADS) {}
    static AppConfigAdNetwork GetAdnetworkParameters();

    void Init() override;
    bool LoadAd(const std::shared_ptr<AdData>& ad, const AdPreferences&) override;
    bool ShowAd(const std::shared_ptr<AdData>& ad) override;
    void HidePanelAd(bool showAnimation) override;
    /// Without the watchdog: frames run behind the card, which stays until a button is pressed.
    void Update() override;

private:
    engine::Routine FinishLoading(std::shared_ptr<AdData> ad);
    void EventAdClosed(bool completed) { AdCompleted(completed); }

    bool tryShowAd = false;
};

} // namespace Kivorra
