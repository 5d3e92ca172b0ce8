#include "services/devtools/tabs/ContentAds.h"

#include "engine/reflection/Fields.h"
#include "services/ads/AdServices.h"
#include "services/base/TextUtils.h"
#include "services/base/config/AppConfig.h"
#include "services/base/privacy/PrivacySettings.h"
#include "services/devtools/console/Widgets.h"

#include <fmt/format.h>
#include <imgui/imgui.h>

#include <algorithm>

namespace Kivorra {

AdServiceData::AdServiceData(std::shared_ptr<AdData> ad)
    : adData(std::move(ad)),
      debugLocation(std::make_shared<AdLocation>(
          AdLocation{.keyword = std::string(AdLocation::KEYWORD_DEBUG_CONSOLE), .ad = adData}))
{
}

std::string AdServiceData::Title() const
{
    const AdData& ad = *adData;
    const auto count = [&](int number) { return ad.MaxAttempts() < 0 ? "unlimited" : std::to_string(number); };
    const std::string nextLoad = ad.GetState() != AdData::State::Empty ? "0.00s"
                                 : ad.CanLoadAd() ? TextUtils::Decimal(std::max(ad.PreloadTimeout(), 0.0), 2) + "s"
                                                  : "next session";
    return fmt::format("{}, type: {}, max load attempts: {}, loads left: {}, next load: {}.", ad.Service()->Title(),
                       ad.type, count(ad.MaxAttempts()), count(ad.MaxAttempts() - std::max(ad.Attempt(), 0)), nextLoad);
}

void AdServiceData::ShowAd()
{
    if (adData->GetState() != AdData::State::Loaded)
        return;
    adData->UpdateAdLocation(debugLocation);
    adData->Service()->ShowAd(adData);
}

void AdServiceData::TogleAdService()
{
    AdService& service = *adData->Service();
    service.SetState(service.CanShowAd() ? AdService::State::Disabled : AdService::State::Enabled);
}

void AdServiceData::Draw()
{
    constexpr std::pair<const char*, engine::Color> kLooks[] = {
        {" Empty ", engine::kWhite}, {"Loading", Widgets::kYellow}, {"Loaded ", Widgets::kGreen}};
    ImGui::PushID(adData.get());
    const auto& [label, color] = kLooks[static_cast<size_t>(adData->GetState())];
    if (Widgets::Button(label, color))
        ShowAd();
    ImGui::SameLine();
    if (adData->Service()->CanShowAd() ? Widgets::Button("Disable", engine::kWhite)
                                       : Widgets::Button("Enable ", Widgets::kRed))
        TogleAdService();
    ImGui::SameLine();
    Widgets::Label(Title());
    ImGui::PopID();
}

void ContentAds::Fields(engine::FieldVisitor& f)
{
    f.Shown("lastAdInfoText", lastAdInfoText);
    f.Getter("Status", this, &ContentAds::Status);
}

std::string ContentAds::Status() const
{
    if (!rows.empty())
        return {};
    switch (AppConfig::GetState()) {
    case AppConfig::State::Loading:
        return "Loading AppConfig...";
    case AppConfig::State::Failed:
        return "Failed to load AppConfig.";
    case AppConfig::State::Disabled:
        return "AppConfig is disabled.";
    case AppConfig::State::Loaded:
        break;
    }
    return AdServices::GetState() == AdServices::State::Disabled ? "Ad services are disabled." : "Loading ad services";
}

/// Follows the core's units, which the switch to test ads replaces. A core that is disabled later keeps its rows.
void ContentAds::Update()
{
    const auto& units = AdServices::UniqueAds();
    const auto isRowOf = [](const AdServiceData& row, const auto& unit) { return &row.Ad() == unit.get(); };
    if (AdServices::GetState() == AdServices::State::Enabled && !std::ranges::equal(rows, units, isRowOf))
        rows = {units.begin(), units.end()};
}

void ContentAds::Draw()
{
    if (ImGui::Button("Enable Ads"))
        AdServices::SetState(AdServices::State::LoadingConfig);
    Widgets::Label(fmt::format("Age over kids protection limit: {}\nConsent to collect data: {}",
                               TextUtils::TrueOrFalse(PrivacySettings::AgeOverKidsProtectionLimit()),
                               TextUtils::TrueOrFalse(PrivacySettings::ConsentToCollectData())));
    ImGui::Separator();
    for (AdServiceData& row : rows)
        row.Draw();
    Widgets::Label(Status());
    Widgets::Label(lastAdInfoText);
}

} // namespace Kivorra
