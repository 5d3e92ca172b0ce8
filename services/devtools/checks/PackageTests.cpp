// The checks of the service layer's packages. A package that a check uses is linked, or the app would not have been
// built, so most leave the packages step as it is.
#include "engine/time/Time.h"
#include "services/ads/AdServices.h"
#include "services/analytics/client/RuvuDiverWrapper.h"
#include "services/base/GeneratorConstants.h"
#include "services/devtools/checks/IntegrationTestRegistry.h"
#include "services/servertime/ServerTime.h"

#include <algorithm>
#include <stdexcept>

namespace Kivorra {

namespace {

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
        const TimeSource source = ServerTimePackage::ServerTime::GetTimeSource();
        return source == TimeSource::Cached ? Result::Warning : FailUnless(source == TimeSource::Server);
    }
};

class KivoAdsTest final : public IntegrationTest {
public:
    KivoAdsTest() : IntegrationTest("Kivo Ads") {}

    Result CheckIfPackagesInitialised() override
    {
        if (AdServices::GetState() == AdServices::State::Disabled)
            return Result::Warning;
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

/// For trying out the controller and its tab: throws in the first attempt, fails in the second, passes in the third.
class DummyTest final : public IntegrationTest {
public:
    DummyTest() : IntegrationTest("Dummy Test", {"GEN_DEBUG"}) {}

    Result CheckIfPackagesWereAdded() override
    {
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
        AddInfo("DEBUG KEY!");
        return Result::Succeeded;
    }
    Result CheckIfPackagesInitialised() override { return FailUnless(engine::Time::SinceStart() > kFailsUntil); }

private:
    static constexpr double kThrowsUntil = 10; // seconds
    static constexpr double kFailsUntil = 25;
};

} // namespace

void RegisterPackageTests()
{
    IntegrationTestRegistry::Add<AssetDeliveryTest>("Kivorra::AssetDeliveryTest");
    IntegrationTestRegistry::Add<assetvalidationTest>("Kivorra::assetvalidationTest");
    IntegrationTestRegistry::Add<ServerTimeTest>("Kivorra::ServerTimeTest");
    IntegrationTestRegistry::Add<KivoAdsTest>("Kivorra::KivoAdsTest");
    IntegrationTestRegistry::Add<RuvuDiverTest>("Kivorra::RuvuDiverTest");
    IntegrationTestRegistry::Add<DummyTest>("Kivorra::DummyTest");
}

} // namespace Kivorra
