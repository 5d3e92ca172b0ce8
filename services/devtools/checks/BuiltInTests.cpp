#include "services/devtools/checks/BuiltInTests.h"

#include "services/ads/AdServices.h"
#include "services/base/GeneratorConstants.h"
#include "services/base/config/AppConfig.h"
#include "services/base/tools/KivoTools.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <array>

namespace Kivorra {

namespace {

using Result = IntegrationTest::Result;

constexpr int kOwnAccount = 0;
constexpr int kMarrowbyAccount = 3;
constexpr std::array<std::string_view, 1> kAllowedApiLevels{"35"};

bool IsMarrowby() { return AppConfig::Account() == kMarrowbyAccount; }

IntegrationTestResult LocationRow(AdLocationKeyword keyword)
{
    size_t total = 0;
    std::ptrdiff_t enabled = 0;
    const auto& locations = AppConfig::Ads();
    if (const auto found = std::ranges::find(locations, keyword, &AppConfigLocation::keyword);
        found != locations.end()) {
        total = found->ad.size();
        enabled = std::ranges::count(found->ad, true, &AppConfigAd::enabled);
    }
    const bool isOptional = keyword == AdLocation::KEYWORD_IN_GAME || keyword == AdLocation::KEYWORD_SCENE_BANNER;
    const Result withoutAds = isOptional ? Result::Warning : Result::Failed;
    return {fmt::format("Total: {} Enabled: {}, Keyword: {}", total, enabled, keyword),
            enabled > 0 ? Result::Succeeded : withoutAds};
}

IntegrationTestResult AdvertisingIdRow(bool isUsed, const char* correct, const char* recommended, const char* forbidden)
{
    if (isUsed == IsMarrowby())
        return {correct, Result::Succeeded};
    if (isUsed)
        return {forbidden, Result::Failed};
    return {recommended, Result::Warning};
}

} // namespace

IntegrationTest::Results CompliantIntegrationTest::TestIntegration()
{
    const bool isOwn = AppConfig::Account() == kOwnAccount;
    Results findings;
    const auto require = [&](std::string_view argument, bool isAllowed, std::string_view rule) {
        if (Data().IsFirstEnabled(argument) && !isAllowed)
            findings.push_back({fmt::format("{} {}", argument, rule), Result::Failed});
    };
    if (Data().IsFirstEnabled("ad_mediation")) {
        require("mediation_adapter_a", IsMarrowby() || (isOwn && AppConfig::PlatformName() == "ios"),
                "is only allowed in Marrowby games, and in Kivorra games on iOS");
        require("mediation_adapter_b", !isOwn, "is not allowed in Kivorra games");
        require("mediation_adapter_c", IsMarrowby(), "is only allowed in Marrowby games");
        require("mediation_adapter_d", IsMarrowby(), "is only allowed in Marrowby games");
    }
    require("consent_management", !isOwn, "is not allowed in Kivorra games");
    return WithHeader({findings.empty() ? "Compliant test passed" : "Compliant test failed", Worst(findings)},
                      findings);
}

IntegrationTest::Results DefaultPackagesIntegrationTest::TestIntegration()
{
    Results rows;
    const auto expect = [&](std::string_view argument, const std::string& package) {
        if (Data().IsAnyEnabled(argument))
            rows.push_back({package + " is added", Result::Succeeded});
        else
            rows.push_back({package + " is not added", Result::Warning});
    };
    expect("attribution", "Attribution");
    expect("app_analytics", "AppAnalytics");
    if (Data().IsAnyEnabled("engine_analytics"))
        rows.push_back({IsMarrowby() ? "Engine analytics is added for Marrowby on a kids' game"
                                     : "Engine analytics is on for another account than Marrowby in a kids' game",
                        FailUnless(IsMarrowby())});
    expect("kivo_pulse", "RuvuDiver");

    constexpr std::array headers{"All default packages are added", "Missing some default packages",
                                 "Missing required packages"};
    const Result worst = Worst(rows);
    return WithHeader({headers[static_cast<size_t>(worst)], worst}, rows);
}

IntegrationTest::Results AdServicesIntegrationTest::TestIntegration()
{
    if (locationRows.empty() && AppConfig::IsApplied())
        for (const AdLocationKeyword keyword : AdLocation::kAllLocations)
            locationRows.push_back(LocationRow(keyword));

    Results rows = locationRows;
    if (AdServices::GetState() == AdServices::State::Disabled)
        rows = {{"Ad Services Disabled", Result::Warning}};
    else if (rows.empty())
        rows = {{"Ads not initialized disabled", Result::Failed}};
    return WithHeader({Name(), FailUnless(Worst(rows) != Result::Failed)}, rows);
}

IntegrationTest::Results AdvertisingIDIntegrationTest::TestIntegration()
{
    const Results rows{
        AdvertisingIdRow(Data().IsFirstEnabled("advertising_id"),
                         "Advertising ID setting is set correctly in Generator settings",
                         "It is recommended to enable Advertising ID in Generator settings for Marrowby games",
                         "Advertising ID setting should be disabled in Generator settings"),
        AdvertisingIdRow(KivoTools::Bridge().ContainsDataInPackage("com.google.android.gms.permission.AD_ID"),
                         "AD_ID permission is set correctly in Android Manifest settings",
                         "It is recommended to add AD_ID permission in Android Manifest for Marrowby games",
                         "AD_ID permission should not be present in Android Manifest")};
    return WithHeader({Name(), Worst(rows)}, rows);
}

IntegrationTest::Results AndroidApiLevelTest::TestIntegration()
{
    const std::string_view level = GeneratorConstants::ANDROID_SDK_VERSION;
    if (std::ranges::count(kAllowedApiLevels, level) > 0)
        return {{fmt::format("Android API Level {}", level), Result::Succeeded}};
    return {{fmt::format("Android SDK API (Current: {}) must be one of these: {}", level,
                         fmt::join(kAllowedApiLevels, ", ")),
             Result::Failed}};
}

} // namespace Kivorra
