/*
 * Shows one question at a time and calls the function that belongs to the chosen button. Present
 * stores texts and answers and activates the object; either button ends in CloseWith, which
 * deactivates it and then calls the answer.
 */
#include "services/devtools/console/ConfirmationDialogPopup.h"

#include "engine/render/Screen.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

namespace Kivorra {

void ConfirmationDialogPopup::Present(std::string question, std::string cancelText, std::string confirmText,
                                      Answer cancel, Answer confirm)
{
    label = std::move(question);
    cancelLabel = std::move(cancelText);
    confirmLabel = std::move(confirmText);
    onCancel = std::move(cancel);
    onConfirm = std::move(confirm);
    GetObject().SetActive(true);
}

void ConfirmationDialogPopup::CloseWith(Answer& answer)
{
    GetObject().SetActive(false); // first, so that the answer can ask the next question
    // Moves the answer to a local before calling it. The answer may call Present, which assigns
    // this same member, and that must not destroy the function while it runs.
    if (const Answer call = std::exchange(answer, nullptr))
        call();
}

void ConfirmationDialogPopup::Draw()
{
    const engine::Vec2 screen = engine::Screen::Size();
    ImGui::SetNextWindowPos({screen.x / 2, screen.y / 2}, ImGuiCond_Always, {0.5f, 0.5f});
    ImGui::SetNextWindowSize({screen.x / 3, 0});
    ImGui::SetNextWindowFocus();
    ImGui::Begin("Confirmation", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    Widgets::Label(label);
    // ImGui hides what follows "##" but uses it for the widget's id, so the two buttons stay
    // distinct even with equal texts.
    if (ImGui::Button((cancelLabel + "##cancel").c_str()))
        Cancel();
    if (Widgets::ButtonBeside(confirmLabel + "##confirm"))
        Confirm();
    ImGui::End();
}

} // namespace Kivorra
