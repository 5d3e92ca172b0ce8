/*
 * Starts an ad at one of two fixed locations, between scenes or for a watch button, through a
 * shared helper that first asks whether one can be shown.
 */
#include "game/core/AdServicesWrapper.h"

#include "engine/core/Log.h"
#include "services/ads/AdServices.h"

using namespace Kivorra;

namespace VidorudIvode {

namespace {

bool ShowAd(AdLocationKeyword keyword, AdServicesWrapper::OnComplete onComplete)
{
    // Having no ad to show is an ordinary outcome and stays silent; the warning is kept for one
    // that was playable but did not start.
    if (!AdServices::CanShowAd(keyword))
        return false;
    if (AdServices::ShowAd(keyword, std::move(onComplete)))
        return true;
    engine::LogWarning("Did not start an ad that could be played. AdLocation: {}", keyword);
    return false;
}

} // namespace

bool AdServicesWrapper::ShowInterstitialAd(OnComplete onComplete)
{
    return ShowAd(AdLocation::KEYWORD_BETWEEN_SCENES, std::move(onComplete));
}

bool AdServicesWrapper::ShowRewardedAd(OnComplete onComplete)
{
    return ShowAd(AdLocation::KEYWORD_WATCH_AD_BUTTON, std::move(onComplete));
}

} // namespace VidorudIvode
