#include "services/devtools/tabs/ContentStats.h"

#include "engine/reflection/Fields.h"
#include "services/ads/AdServices.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/Widgets.h"

#include <fmt/format.h>
#include <imgui/imgui.h>

namespace Kivorra {

namespace {

constexpr const char* kCaptions[] = {"Forced Ads Timeout", "Interstitials Shown", "Interstitial Videos Shown",
                                     "Rewarded Videos Shown", "Total Ads Shown"};
constexpr double kShortTimeout = 5; // seconds
constexpr int kShortDelay = 1;

std::string TimeoutText(double seconds)
{
    if (seconds <= 0)
        return "Ready To Show";
    const std::string text = TextUtils::Decimal(seconds, 2);
    return text.starts_with("0.") ? text.substr(1) : text;
}

} // namespace

void ContentStats::Fields(engine::FieldVisitor& f)
{
    f.Getter("Text", this, &ContentStats::Text);
    f.Method("SetInterstitialTimer", this, &ContentStats::SetInterstitialTimer);
}

void ContentStats::SetInterstitialTimer()
{
    shortenedTimers = !shortenedTimers;
    if (!shortenedTimers)
        return AdServices::SetState(AdServices::State::LoadingConfig);
    AdServices::SetTimers(kShortTimeout, kShortDelay);
    AdServices::SetupTestAds();
}

void ContentStats::Update()
{
    if (AdServices::GetState() != AdServices::State::Enabled)
        return;
    const AdServices::Counters& shown = AdServices::Shown();
    values = {TimeoutText(AdServices::ForcedAdsTimeout()), std::to_string(shown.interstitials),
              std::to_string(shown.interstitialVideos), std::to_string(shown.rewardedVideos),
              std::to_string(shown.Total())};
}

std::string ContentStats::Text() const
{
    std::string text;
    for (size_t i = 0; i < values.size(); ++i)
        text += fmt::format("{}: {}\n", kCaptions[i], values[i].empty() ? "AdServices Not Initialized" : values[i]);
    return text;
}

void ContentStats::Draw()
{
    if (ImGui::Button(shortenedTimers ? "Restore Timers" : "Shorten Timers"))
        SetInterstitialTimer();
    Widgets::Label(Text());
}

} // namespace Kivorra
