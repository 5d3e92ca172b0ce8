#include "services/devtools/DebugErrorText.h"

#include "engine/core/PerRun.h"
#include "engine/devgui/DevGui.h"
#include "engine/render/Screen.h"
#include "services/base/GUIUtils.h"
#include "services/devtools/DebugConsole.h"

namespace Kivorra {

namespace {

constexpr Utils::GUIStyle kLabelStyle{.textColor = {1, 0, 0, 1}, .fontSize = 48, .isBold = true};

struct ErrorTextState {
    std::string labelError = "Check console for errors!";
    bool isShown = false;
};
engine::PerRun<ErrorTextState> errorTextState;

void Draw()
{
    const engine::Rect safe = engine::Screen::SafeArea();
    const float bottom = engine::Screen::Size().y - safe.min.y; // labels count rows from the top
    Utils::GUIUtils::OutlinedLabel({{safe.min.x, bottom - kLabelStyle.fontSize}, {safe.max.x, bottom}},
                                   errorTextState->labelError, kLabelStyle, engine::kBlack);
}

} // namespace

void DebugErrorText::Show(std::string text)
{
    if (!DebugConsole::IsOpen())
        return;
    if (!text.empty())
        errorTextState->labelError = std::move(text);
    if (!std::exchange(errorTextState->isShown, true))
        engine::DevGui::OnDraw().Add(&Draw);
}

void DebugErrorText::Close()
{
    errorTextState->isShown = false;
    engine::DevGui::OnDraw().Remove(&Draw);
}

bool DebugErrorText::IsShown() { return errorTextState->isShown; }

} // namespace Kivorra
