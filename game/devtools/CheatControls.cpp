/*
 * Draws the rows of the cheats tab and the buttons in them. A click seen while drawing runs
 * OnButtonClick at once, through whichever override the control has, and the button's colour comes
 * from IsSelected.
 */
#include "game/devtools/CheatControls.h"

#include "engine/reflection/Fields.h"
#include "game/devtools/CheatsManager.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

#include <utility>

using namespace Kivorra;

namespace VidorudIvode {

void ContentCheats::Draw()
{
    constexpr float kHeadingWidth = 5; // in font heights
    for (const engine::Object* row : GetObject().Children()) {
        ImGui::AlignTextToFramePadding();
        Widgets::Label(row->Name(), Widgets::kGrey);
        float column = kHeadingWidth * ImGui::GetFontSize();
        for (CheatControl* control : row->GetAllInChildren<CheatControl>()) {
            // The first control starts at a fixed column, so that rows line up; with a font size
            // of 13 that is 65.
            ImGui::SameLine(std::exchange(column, 0)); // 0: after the widget before
            // The pointer as ID keeps buttons with equal captions apart.
            ImGui::PushID(control);
            control->Draw();
            ImGui::PopID();
        }
        ImGui::Separator();
    }
}

void CheatButton::Fields(engine::FieldVisitor& f)
{
    f("OnClick", OnClick);
    f.Getter("IsSelected", this, &CheatButton::IsSelected);
    f.Method("OnButtonClick", this, &CheatButton::OnButtonClick);
}

void CheatButton::Draw()
{
    if (Widgets::Button(Name(), IsSelected() ? CheatsManager::SELECTED_COLOR : engine::kWhite))
        OnButtonClick();
}

void ToggleCopy(const engine::Object& original, engine::Ref<engine::Object>& copy)
{
    // Read before the copy is made, so that a new copy counts as hidden and is then shown.
    const bool wasShown = copy && copy->IsActiveItself();
    if (!copy)
        copy = engine::Copy(original);
    copy->SetActive(!wasShown);
}

} // namespace VidorudIvode
