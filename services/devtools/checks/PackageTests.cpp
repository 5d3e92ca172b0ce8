// The checks of the service layer's packages. A package that a check uses is linked, or the app would not have been
// built, so most leave the packages step as it is.
#include "engine/time/Time.h"
#include "services/ads/AdServices.h"
#include "services/analytics/adapters/AppAnalyticsWrapper.h"
#include "services/analytics/adapters/AttributionSdk.h"
#include "services/analytics/adapters/AttributionWrapper.h"
#include "services/analytics/client/RuvuDiverWrapper.h"
#include "services/base/GeneratorConstants.h"
#include "services/base/TextUtils.h"
#include "services/base/config/AppConfig.h"
#include "services/devtools/checks/IntegrationTestRegistry.h"
#include "services/haptics/Haptics.h"
#include "services/servertime/ServerTime.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <stdexcept>

namespace Kivorra {

namespace {

// Keeps all steps of the base class, each of which returns Succeeded, so it passes whenever it
// runs.
class AssetDeliveryTest final : public IntegrationTest {
public:
    AssetDeliveryTest() : IntegrationTest("AssetDelivery") {}
};

class assetvalidationTest final : public IntegrationTest {
public:
    assetvalidationTest() : IntegrationTest("assetvalidation") {}
};

class ServerTimeTest final : public IntegrationTest {
public:
    ServerTimeTest() : IntegrationTest("ServerTime") {}

    Result CheckIfPackagesInitialised() override
    {
        using ServerTimePackage::TimeSource;
        // Read once, so that both comparisons below judge the same value.
        const TimeSource source = ServerTimePackage::ServerTime::GetTimeSource();
        // A cached time is a warning, which does not make the controller try again; a source that
        // is neither Cached nor Server is a failure, which does.
        return source == TimeSource::Cached ? Result::Warning : FailUnless(source == TimeSource::Server);
    }
};

class KivoAdsTest final : public IntegrationTest {
public:
    KivoAdsTest() : IntegrationTest("Kivo Ads") {}

    Result CheckIfPackagesInitialised() override
    {
        // Decided before the ads are searched, because disabled services should give a warning and
        // not the failure that a search without a match returns.
        if (AdServices::GetState() == AdServices::State::Disabled)
            return Result::Warning;
        // One ad with an enabled adapter of this service is enough. Ads without an adapter are
        // passed over, and an empty list fails.
        return FailUnless(std::ranges::any_of(AdServices::UniqueAds(), [](const auto& ad) {
            const AdService* adapter = ad->Service();
            return adapter && adapter->GetState() == AdService::State::Enabled &&
                   adapter->ServiceId() == AdService::SERVICE_KIVOADS;
        }));
    }
};

class RuvuDiverTest final : public IntegrationTest {
public:
    RuvuDiverTest() : IntegrationTest("RuvuDiver", {"GEN_KIVO_PULSE"}) {}

    // Succeeds with or without the flag. A flag that was not compiled in is never reported, and so
    // becomes a failed row in GetScriptingSymbolsResults.
    Result CheckIfScriptingSymbolsWereAdded() override
    {
#ifdef GEN_KIVO_PULSE
        ReportSymbol("GEN_KIVO_PULSE");
#endif
        return Result::Succeeded;
    }
    Result CheckIfPackagesInitialised() override
    {
        return FailUnless(RuvuDiverPackage::RuvuDiverWrapper::IsInitialized());
    }
};

class KivoHapticsTest final : public IntegrationTest {
public:
    KivoHapticsTest() : IntegrationTest("KivoHaptics") {}

    // Replaces the whole sequence of steps. Rows made from text alone keep the default result
    // Succeeded, so this check informs about the device and fails only if something throws.
    Results TestIntegration() override
    {
        const auto& haptics = HapticsPackage::Haptics::Instance();
        return {
            {Name()},
            {fmt::format("Device Supports Haptics: {}", TextUtils::TrueOrFalse(haptics.SupportsHaptics()))},
            {fmt::format("Device Has amplitude control: {}", TextUtils::TrueOrFalse(haptics.HasAmplitudeControl()))}};
    }
};

class AppAnalyticsTest final : public IntegrationTest {
public:
    AppAnalyticsTest() : IntegrationTest("AppAnalytics", {"GEN_APP_ANALYTICS"}) {}

    // Works as in RuvuDiverTest: the preprocessor decides whether the flag is reported, and the
    // flag rows show the outcome.
    Result CheckIfScriptingSymbolsWereAdded() override
    {
#ifdef GEN_APP_ANALYTICS
        ReportSymbol("GEN_APP_ANALYTICS");
#endif
        return Result::Succeeded;
    }
    Result CheckIfPackagesInitialised() override { return FailUnless(AppAnalyticsWrapper::IsInitialized()); }
};

class AttributionTest final : public IntegrationTest {
public:
    AttributionTest() : IntegrationTest("Attribution", {"GEN_ATTRIBUTION"}) {}

    // Runs the usual steps first, then adds a condition of its own: the app's account must be one
    // of those allowed. The extra row comes last, so the header has to be corrected by hand.
    Results TestIntegration() override
    {
        // Indexed by the number of the account, so the order must follow the values of that enum.
        constexpr std::array kAccounts{"Kivorra", "Quillmoor", "Harbick", "Marrowby"};
        const auto account = static_cast<size_t>(AppConfig::Account());
        // Accounts 0 to 2 pass. Account 3 has a name in the list, but fails.
        const bool isAllowed = account <= kLastAllowedAccount;
        Results rows = IntegrationTest::TestIntegration();
        // The header was computed before the account was considered. Without this line a forbidden
        // account would show a failed row under a passed header, and the controller, which reads
        // only the header, would stop retrying.
        rows.front().result = FailUnless(rows.front().result == Result::Succeeded && isAllowed);
        // A number of 4 or more would read past the array, so it falls back to the first name; the
        // row is marked as failed in that case anyway.
        rows.push_back({fmt::format("Package added to {} game", kAccounts[account < kAccounts.size() ? account : 0]),
                        FailUnless(isAllowed)});
        return rows;
    }
    Result CheckIfPackagesWereAdded() override { return FailUnless(AttributionSdk::Instance()); }
    Result CheckIfScriptingSymbolsWereAdded() override
    {
#ifdef GEN_ATTRIBUTION
        ReportSymbol("GEN_ATTRIBUTION");
#endif
        return Result::Succeeded;
    }
    Result CheckIfConfigsWereLoaded() override
    {
        const AttributionSdk* sdk = AttributionSdk::Instance();
        // The null test is needed although the packages step has already failed then, because the
        // base class runs every step regardless of earlier results. It must come first, as the
        // others use the pointer.
        if (!sdk || sdk->GetSettings().apiKey.empty() || sdk->GetSettings().apiSecret.empty())
            return Result::Failed;
        AddInfo("API key: " + sdk->GetSettings().apiKey);
        return Result::Succeeded;
    }
    Result CheckIfPackagesInitialised() override { return FailUnless(AttributionWrapper::IsInitialized()); }

private:
    // Inclusive, and compared with the account's number.
    static constexpr size_t kLastAllowedAccount = 2;
};

/// For trying out the controller and its tab: throws in the first attempt, fails in the second, passes in the third.
class DummyTest final : public IntegrationTest {
public:
    DummyTest() : IntegrationTest("Dummy Test", {"GEN_DEBUG"}) {}

    Result CheckIfPackagesWereAdded() override
    {
        // The exception leaves TestIntegration, so the controller shows its message in place of
        // all rows of this check and gathers no flags from it.
        if (engine::Time::SinceStart() < kThrowsUntil)
            throw std::runtime_error("Test exception");
        return Result::Succeeded;
    }
    Result CheckIfScriptingSymbolsWereAdded() override
    {
#ifdef GEN_DEBUG
        ReportSymbol("GEN_DEBUG");
#endif
        return Result::Succeeded;
    }
    Result CheckIfConfigsWereLoaded() override
    {
        // Appears below "Info:" in the configuration row, from the second attempt on, as the first
        // one throws before this step.
        AddInfo("DEBUG KEY!");
        return Result::Succeeded;
    }
    Result CheckIfPackagesInitialised() override { return FailUnless(engine::Time::SinceStart() > kFailsUntil); }

private:
    // Chosen against the controller's pauses. If its countdown starts with the app and is not held
    // up, attempts come at about 5, 15 and 35 seconds: 5 is below 10 and throws, 15 is past 10 but
    // not past 25 and fails, 35 passes.
    static constexpr double kThrowsUntil = 10; // seconds
    static constexpr double kFailsUntil = 25;
};

} // namespace

// The strings are the only link between the data file and these classes, and must equal its
// `test_class` text exactly. Renaming a class here changes nothing, but changing a string makes
// Create return a check that fails.
void RegisterPackageTests()
{
    IntegrationTestRegistry::Add<AssetDeliveryTest>("Kivorra::AssetDeliveryTest");
    IntegrationTestRegistry::Add<assetvalidationTest>("Kivorra::assetvalidationTest");
    IntegrationTestRegistry::Add<ServerTimeTest>("Kivorra::ServerTimeTest");
    IntegrationTestRegistry::Add<KivoAdsTest>("Kivorra::KivoAdsTest");
    IntegrationTestRegistry::Add<RuvuDiverTest>("Kivorra::RuvuDiverTest");
    IntegrationTestRegistry::Add<KivoHapticsTest>("Kivorra::KivoHapticsTest");
    IntegrationTestRegistry::Add<AppAnalyticsTest>("Kivorra::AppAnalyticsTest");
    IntegrationTestRegistry::Add<AttributionTest>("Kivorra::AttributionTest");
    IntegrationTestRegistry::Add<DummyTest>("Kivorra::DummyTest");
}

} // namespace Kivorra
