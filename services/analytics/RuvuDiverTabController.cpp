/*
 * Shows the install's identity and the client's event rules as a console tab. Refresh fills the
 * percentage field and, once the client is initialized, turns each rule into a text entry; Draw
 * then only displays that state and passes input on. The subscription to the client's
 * initialization lasts only while the tab is switched on.
 */
#include "services/analytics/RuvuDiverTabController.h"

#include "engine/platform/Clipboard.h"
#include "engine/time/Time.h"
#include "services/analytics/client/InstallIdentity.h"
#include "services/analytics/client/RuvuDiverWrapper.h"
#include "services/base/MathUtils.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

namespace Kivorra::RuvuDiverPackage {

namespace {

constexpr double kCopiedDuration = 1;
constexpr size_t kPercentageLength = 10;

std::string Describe(const EventConfig& rule)
{
    // A limit below 1 means no limit, so an mts of 0 is shown as "infinite" and 3 as "3".
    std::string text = fmt::format("{}\nEnabled: {}\nMaximum times event can be tracked: {}\n"
                                   "Maximum amount of additional parameters: {}\nPercentage of events tracked: {}\n",
                                   rule.ev, TextUtils::TrueOrFalse(rule.en),
                                   rule.mts < 1 ? "infinite" : std::to_string(rule.mts), rule.mp, rule.p);
    if (!rule.pr.empty())
        text += "Custom Parameters: \n";
    for (const auto& [key, value] : rule.pr)
        text += fmt::format("  '{}': '{}'\n", key, value);
    return text;
}

} // namespace

void RuvuDiverTabController::SwitchedOn()
{
    // The direct call covers a client that is already initialized; the subscription covers one
    // that becomes so while the tab is open.
    Refresh();
    RuvuDiverWrapper::OnInitialized().Add(this, &RuvuDiverTabController::Refresh);
}

void RuvuDiverTabController::SwitchedOff()
{
    RuvuDiverWrapper::OnInitialized().Remove(this, &RuvuDiverTabController::Refresh);
}

void RuvuDiverTabController::Refresh()
{
    percentageInput = InstallIdentity::UserPercentageString().substr(0, kPercentageLength);
    // The entries are built once and then kept, while the percentage above is read again on each
    // call. The check for initialization must precede the use of Config().
    if (!entries.empty() || !RuvuDiverWrapper::IsInitialized())
        return;
    for (const auto* rules : {&RuvuDiverWrapper::Config()->defaultEvents, &RuvuDiverWrapper::Config()->customEvents})
        for (const EventConfig& rule : *rules)
            entries.emplace_back(Describe(rule));
}

void RuvuDiverTabController::OnClickUserId()
{
    engine::Clipboard::SetText(std::to_string(InstallIdentity::UserID()));
    copiedUntil = engine::Time::SinceStart() + kCopiedDuration;
}

void RuvuDiverTabController::SetCurrentValue()
{
    InstallIdentity::SetUserEventsPercentage(MathUtils::ParseDouble(percentageInput));
    // Reads the value back, so the field shows what InstallIdentity now holds, cut to 10
    // characters, instead of the typed text.
    Refresh();
}

void RuvuDiverTabController::Draw()
{
    // copiedUntil starts at 0, so the id is shown until the first click; each further click
    // extends the notice.
    const std::string label = engine::Time::SinceStart() < copiedUntil
                                  ? "User ID copied"
                                  : fmt::format("User ID: {}", InstallIdentity::UserID());
    if (ImGui::Button(label.c_str()))
        OnClickUserId();
    if (Widgets::TextField("Percentage", percentageInput))
        SetCurrentValue();
    ImGui::Separator();
    if (!RuvuDiverWrapper::IsInitialized())
        Widgets::Label("The client has no rules yet.", Widgets::kGrey);
    for (LogEntry& entry : entries)
        entry.Draw();
}

} // namespace Kivorra::RuvuDiverPackage
