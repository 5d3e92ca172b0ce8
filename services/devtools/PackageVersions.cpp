#include "services/devtools/PackageVersions.h"

#include "engine/core/PerRun.h"
#include "services/base/TextUtils.h"
#include "services/devtools/DebugConsole.h"

using namespace std::chrono_literals;

namespace Kivorra {

namespace {

constexpr const char* kRuvuDiverVersion = "2.1.19";

engine::PerRun<std::vector<std::unique_ptr<IOnPackageVersionAdd>>> providers;

/// Each package of the service layer, followed by the outside components that it wraps on phones.
std::vector<std::vector<PackageVersion>> ServicePackages()
{
    return {
        {{"Kivorra Base", "2.1.92", 2025y / 10 / 15}},
        {{"Kivorra AssetDelivery", "1.1.8", 2025y / 5 / 26}, {"Asset Delivery", "2.2.1"}},
        {{"Kivorra AssetValidation", "0.0.45", 2025y / 4 / 23}},
        {{"Kivorra ServerTime", "1.0.5", 2025y / 6 / 12}},
        {{"Kivorra KivoAds", "2.1.19", 2025y / 8 / 19}, {"Video player", "2.12.1"}, {"Animated GIF library", "1.2.24"}},
        {{"Kivorra KivoHaptics", "1.1.0", 2025y / 3 / 5}},
        {{"Kivorra RuvuDiver", kRuvuDiverVersion, 2025y / 10 / 13}},
        {{"Kivorra AppAnalytics", "2.2.0", 2025y / 3 / 5}, {"App analytics plug-in", "12.5.0"}},
        {{"Kivorra AnalyticsCore", "2.2.0", 2025y / 3 / 5},
         {"App analytics plug-in", "12.5.0"},
         {"App analytics for Android", "22.1.2"},
         {"App analytics common library", "21.0.0"},
         {"Android platform services base", "18.5.0"}},
        {{"Kivorra Attribution Kids", "2.2.2", 2025y / 9 / 23},
         {"Attribution plug-in", "5.4.1-KIDS"},
         {"Attribution SDK", "12.9.1"}},
        {{"Kivorra GooglePlayReview", "1.0.1", 2025y / 9 / 10}},
    };
}

int RuvuDiverVersionPart(size_t index) { return *TextUtils::ParseInt(TextUtils::Split(kRuvuDiverVersion, '.')[index]); }

} // namespace

void PackageVersions::Register(std::unique_ptr<IOnPackageVersionAdd> provider)
{
    if (DebugConsole::Instance())
        provider->OnPackageVersionAdd();
    providers->push_back(std::move(provider));
}

void PackageVersions::Init()
{
    for (const std::vector<PackageVersion>& package : ServicePackages())
        DebugConsole::AddSDKVersion(package);
    for (const auto& provider : *providers)
        provider->OnPackageVersionAdd();
}

int RuvuDiverPackageVersions::GetMajorVersion() { return RuvuDiverVersionPart(0); }
int RuvuDiverPackageVersions::GetMinorVersion() { return RuvuDiverVersionPart(1); }

} // namespace Kivorra
