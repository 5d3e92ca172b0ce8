/*
 * Draws a developer panel that inspects and steers the KivoAds network: capping switches, buttons
 * for cached ads, ad filters and a target campaign. Draw calls the On... handlers directly when a
 * button is pressed. They send the input to KivoAds and then call Refresh, so the filters and
 * campaign on display are what KivoAds reports, not what was typed.
 */
#include "services/ads/kivoads/ContentKivoAds.h"

#include "engine/reflection/Fields.h"
#include "services/ads/AdServices.h"
#include "services/ads/kivoads/KivoAds.h"
#include "services/base/TextUtils.h"
#include "services/base/config/AppConfig.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

namespace Kivorra::Utils::Debug {

namespace {

/// If the network has several units of these types, the last one decides.
bool IsCached(std::string_view type, std::string_view samePool = {})
{
    bool isCached = false;
    for (const auto& ad : AdServices::UniqueAds())
        if (ad->Service()->ServiceId() == AdService::SERVICE_KIVOADS && (ad->type == type || ad->type == samePool))
            isCached = ad->IsAdCached();
    return isCached;
}

} // namespace

void ContentKivoAds::Fields(engine::FieldVisitor& f)
{
    f.Shown("inputAdFilter", inputAdFilter);
    f.Shown("inputTargetCampaign", inputTargetCampaign);
    f.Shown("adFilters", adFilters);
    f.Shown("targetCampaign", targetCampaign);
    f.Shown("actionMessage", actionMessage);
}

void ContentKivoAds::Created()
{
    Refresh();
    // Copied from the configuration once. Refresh does not renew these flags; after this only the
    // checkboxes change them.
    campaignCapping = AppConfig::Settings().kivo_ads_capping_campaign_capping_enabled;
    creativeCapping = AppConfig::Settings().kivo_ads_capping_creative_capping_enabled;
    gameCapping = AppConfig::Settings().kivo_ads_capping_game_capping_enabled;
}

void ContentKivoAds::Refresh()
{
    // The answer comes through a callback, by which time the panel may be gone. The reference is
    // tested so that nothing is written to a destroyed object. Until then the old value stays on
    // display.
    KivoAds::GetTargetAdCampaign([self = engine::Ref(this)](const std::string& id) {
        if (self)
            self->targetCampaign = id;
    });
    KivoAds::GetFilters([self = engine::Ref(this)](const std::vector<std::string>& filters) {
        if (self)
            self->adFilters = filters;
    });
}

bool ContentKivoAds::CheckInput(const std::string& input, const char* success, const char* failure)
{
    // Input of spaces alone counts as empty. The trim serves this test only: callers pass the text
    // on as typed.
    hasActionFailed = TextUtils::Trim(input).empty();
    actionMessage = hasActionFailed ? failure : success;
    return !hasActionFailed;
}

void ContentKivoAds::OnAddFilter()
{
    if (CheckInput(inputAdFilter, "Successfully added filter.", "Ad Filter cannot be empty."))
        KivoAds::AddFilter(inputAdFilter);
    Refresh();
}

void ContentKivoAds::OnRemoveFilter()
{
    if (CheckInput(inputAdFilter, "Successfully removed filter.", "Ad Filter cannot be empty."))
        KivoAds::RemoveFilter(inputAdFilter);
    Refresh();
}

void ContentKivoAds::OnSetTargetCampaign()
{
    if (CheckInput(inputTargetCampaign, "Successfully set the target campaign.", "Ad Campaign cannot be empty."))
        KivoAds::SetTargetAdCampaign(inputTargetCampaign);
    Refresh();
}

void ContentKivoAds::OnClearTargetCampaign()
{
    KivoAds::SetTargetAdCampaign("");
    // There is no input to check here, so the flag is reset by hand. Otherwise the message would
    // stay red after an earlier failure.
    hasActionFailed = false;
    actionMessage = "Cleared target ad campaign.";
    Refresh();
}

void ContentKivoAds::Draw()
{
    DrawCapping();
    DrawCachedAds();

    ImGui::Separator();
    Widgets::TextField("Ad filter", inputAdFilter);
    if (Widgets::ButtonBeside("Add"))
        OnAddFilter();
    if (Widgets::ButtonBeside("Remove"))
        OnRemoveFilter();
    // Drawn after the buttons, so a handler has finished before the loop over the filters begins,
    // and an answer that arrives at once cannot change the list in mid-loop.
    for (const std::string& filter : adFilters)
        Widgets::Label(filter);

    ImGui::Separator();
    Widgets::TextField("Target campaign", inputTargetCampaign);
    if (Widgets::ButtonBeside("Set"))
        OnSetTargetCampaign();
    if (Widgets::ButtonBeside("Clear"))
        OnClearTargetCampaign();
    Widgets::Label(targetCampaign);
    Widgets::Label(actionMessage, hasActionFailed ? Widgets::kRed : Widgets::kGreen);
}

void ContentKivoAds::DrawCapping()
{
    // Checkbox has already flipped the flag when it returns true, which it does only on a click,
    // so the bridge hears of changes alone.
    if (ImGui::Checkbox("Campaign capping", &campaignCapping))
        KivoAds::Bridge().SetCampaignCappingState(campaignCapping);
    if (ImGui::Checkbox("Creative capping", &creativeCapping))
        KivoAds::Bridge().SetCreativeCappingState(creativeCapping);
    if (ImGui::Checkbox("Game capping", &gameCapping))
        KivoAds::Bridge().SetGameCappingState(gameCapping);
}

/// These shows bypass the mediation core.
void ContentKivoAds::DrawCachedAds()
{
    // The colour is only a hint: a white button, with nothing cached, still calls its show
    // function when pressed.
    const auto button = [](const char* label, bool isCached, void (*show)()) {
        ImGui::SameLine();
        if (Widgets::Button(label, isCached ? Widgets::kGreen : engine::kWhite))
            show();
    };
    // One result serves both video buttons, since units of either type are counted together.
    const bool isVideoCached = IsCached(AdData::TYPE_VIDEO, AdData::TYPE_INTERSTITIAL_VIDEO);
    ImGui::AlignTextToFramePadding();
    Widgets::Label("Show cached:");
    button("Interstitial", IsCached(AdData::TYPE_INTERSTITIAL), KivoAds::ShowCachedInterstitial);
    button("Interstitial video", isVideoCached, KivoAds::ShowCachedInterstitialVideo);
    button("Rewarded video", isVideoCached, KivoAds::ShowCachedRewardedVideo);
    button("Playable", IsCached(AdData::TYPE_PLAYABLE), KivoAds::ShowCachedPlayable);
}

} // namespace Kivorra::Utils::Debug
