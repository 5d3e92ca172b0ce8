#include "services/devtools/checks/ContentIntegrationTest.h"

#include "engine/reflection/Fields.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/Console.h"

#include <imgui/imgui.h>

#include <array>
#include <utility>

namespace Kivorra {

namespace {

using Result = IntegrationTest::Result;

constexpr size_t kLongestName = 100;

engine::Color ColorOf(Result result)
{
    constexpr std::array colors{Widgets::kGreen, Widgets::kYellow, Widgets::kRed};
    return colors[static_cast<size_t>(result)];
}

} // namespace

std::string_view IntegrationTestEntry::TestName() const
{
    const std::string_view header = rows.front().text;
    return TextUtils::Left(header.starts_with('\n') ? header : header.substr(0, header.find('\n')), kLongestName);
}

void IntegrationTestEntry::Draw()
{
    ImGui::BeginGroup();
    if (showFull)
        for (const IntegrationTestResult& row : rows)
            Widgets::Label(row.text, ColorOf(row.result));
    else
        Widgets::Label(TestName(), ColorOf(rows.front().result));
    ImGui::EndGroup();
    if (ImGui::IsItemClicked())
        showFull = !showFull;
    ImGui::Separator();
}

void ContentIntegrationTest::Fields(engine::FieldVisitor& f)
{
    f.Getter("Status", this, &ContentIntegrationTest::Status);
    f.Method("TogglePause", this, &ContentIntegrationTest::TogglePause);
}

ConsoleButton& ContentIntegrationTest::TabButton() const { return *GetInParents<Console>()->GetButtonForTab(kName); }

void ContentIntegrationTest::UpdateTestResult(size_t check, IntegrationTest::Results results)
{
    if (!IsLive())
        return;
    const Result overall = results.front().result;
    if (overall == Result::Failed || (overall == Result::Warning && !hasError)) {
        hasError = overall == Result::Failed;
        TabButton().SetWarning({{ColorOf(overall), hasError}});
    }
    integration_test_entries[check].rows = std::move(results);
    hasNewResults = true;
}

void ContentIntegrationTest::UpdateTimer(float secondsLeft)
{
    if (!IsLive())
        return;
    timer = secondsLeft;
    if (timer <= kPassed) {
        hasError = false;
        ClearWarningIndicator();
    }
}

void ContentIntegrationTest::ClearWarningIndicator() { TabButton().SetWarning(std::nullopt); }

std::string ContentIntegrationTest::Status() const
{
    return timer <= kPassed ? "All integration tests passed"
                            : "Time till next attempt: " + TextUtils::Decimal(timer, 2);
}

void ContentIntegrationTest::Draw()
{
    if (ImGui::Button(IsLive() ? "Pause" : "Continue"))
        TogglePause();
    if (Widgets::ButtonBeside("Clear Warning"))
        ClearWarningIndicator();
    ImGui::SameLine();
    Widgets::Label(Status());

    list.Begin(std::exchange(hasNewResults, false));
    for (auto& [check, entry] : integration_test_entries)
        entry.Draw();
    list.End();
}

} // namespace Kivorra
