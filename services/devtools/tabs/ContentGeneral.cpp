#include "services/devtools/tabs/ContentGeneral.h"

#include "engine/platform/Clipboard.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/FindAll.h"
#include "engine/time/Time.h"
#include "engine/ui/Control.h"
#include "services/base/GeneratorConstants.h"
#include "services/base/Kivorra.h"
#include "services/base/MathUtils.h"
#include "services/base/SavedData.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/console/Widgets.h"

#include <fmt/format.h>
#include <imgui/imgui.h>

#include <algorithm>
#include <cmath>

using engine::Time;

namespace Kivorra {

namespace {

constexpr const char* SAVED_DATA_KEY = "kivo_perfomance_monitor_enabled";
constexpr float kSlowest = 0.25f;
constexpr float kFastest = 5;
constexpr double kCopiedDuration = 3;

std::string BuildInfo()
{
    return fmt::format("Build Generator: '{}'\nBranch: '{}'\nCommit id: '{}'", GeneratorConstants::GENERATOR_NAME,
                       GeneratorConstants::BRANCH_NAME, GeneratorConstants::COMMIT_ID);
}

} // namespace

void ContentGeneral::Fields(engine::FieldVisitor& f)
{
    f("performanceMonitor", performanceMonitor);
    f("hitboxMarker", hitboxMarker);
    f("gameSpeedStep", gameSpeedStep);
    f.Shown("gameSpeedInput", gameSpeedInput);
    f.Method("TryShowAllButtonsClickArea", this, &ContentGeneral::TryShowAllButtonsClickArea);
    f.Method("RemoveAllHitboxes", this, &ContentGeneral::RemoveAllHitboxes);
}

bool ContentGeneral::PopUpEnabled() { return SavedData::GetInt(SAVED_DATA_KEY) == 1; }

void ContentGeneral::Init()
{
    if (PopUpEnabled())
        ShowPopUp();
    const auto show = [self = engine::Ref(this)](const std::string&) {
        if (self)
            self->ShowPopUp();
    };
    DebugConsole::AddCommand("performance", "Enables performance graph", show, true);
}

void ContentGeneral::ShowPopUp()
{
    if (!popUp) // beside the window, so that it stays when the console closes
        popUp = engine::Copy(*performanceMonitor, &DebugConsole::Instance()->GetObject());
    popUp->SetActive(true);
}

void ContentGeneral::TogglePopUp()
{
    const bool on = !PopUpEnabled();
    if (on)
        ShowPopUp();
    else if (popUp)
        popUp->SetActive(false);
    SavedData::SetInt(SAVED_DATA_KEY, on);
}

void ContentGeneral::CopyInfo()
{
    engine::Clipboard::SetText(BuildInfo());
    copiedUntil = Time::Now() + kCopiedDuration;
}

void ContentGeneral::SwitchedOn() { gameSpeedInput = fmt::format("{}", Time::Scale()); }

void ContentGeneral::SetGameSpeed(std::string_view text)
{
    if (const float speed = MathUtils::ParseFloat(text, NAN); !std::isnan(speed))
        Time::SetScale(std::clamp(speed, kSlowest, kFastest));
    gameSpeedInput = fmt::format("{}", Time::Scale());
}

void ContentGeneral::ChangeGameSpeed(float amount)
{
    Time::SetScale(std::clamp(Time::Scale() + amount, kSlowest, kFastest));
    gameSpeedInput = fmt::format("{:.2f}", Time::Scale());
}

void ContentGeneral::TryShowAllButtonsClickArea()
{
    RemoveAllHitboxes();
    for (const engine::Button* button : engine::FindAll<engine::Button>())
        if (!button->GetInParents<Kivorra>())
            hitboxes.push_back(engine::Copy(*hitboxMarker, &button->GetObject()));
}

void ContentGeneral::RemoveAllHitboxes()
{
    for (const auto& marker : std::exchange(hitboxes, {}))
        if (marker) // markers of an earlier scene were destroyed with it
            engine::Destroy(*marker);
}

void ContentGeneral::Draw()
{
    if (Widgets::TextField("Game speed", gameSpeedInput))
        SetGameSpeed(gameSpeedInput);
    if (Widgets::ButtonBeside(" - "))
        ChangeGameSpeed(-gameSpeedStep);
    if (Widgets::ButtonBeside(" + "))
        ChangeGameSpeed(gameSpeedStep);

    if (ImGui::Button(PopUpEnabled() ? "Disable Pop Up" : "Enable Pop Up"))
        TogglePopUp();
    if (Widgets::ButtonBeside("Show Click Areas"))
        TryShowAllButtonsClickArea();
    if (Widgets::ButtonBeside("Hide Click Areas"))
        RemoveAllHitboxes();

    ImGui::Separator();
    Widgets::Label(BuildInfo());
    if (ImGui::Button(Time::Now() < copiedUntil ? "Copied!" : "Copy Info"))
        CopyInfo();
}

} // namespace Kivorra
