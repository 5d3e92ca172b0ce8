#include "services/devtools/performance/KivoDragableUI.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"

#include <imgui/imgui.h>

namespace Kivorra {

namespace {

constexpr const char* EXPAND_TEXT = "Expand";
constexpr const char* COLLAPSE_TEXT = "Collapse";

} // namespace

void KivoDragableUI::Fields(engine::FieldVisitor& f)
{
    f("position", position);
    f.Shown("expanded", expanded);
    f.Method("ExpandCollapse", this, &KivoDragableUI::ExpandCollapse);
}

void KivoDragableUI::ExpandCollapse()
{
    expanded = !expanded;
    if (expanded)
        OnExpand();
    else
        OnCollapse();
}

void KivoDragableUI::Draw()
{
    const engine::Vec2 screen = engine::Screen::Size();
    ImGui::SetNextWindowPos({position.x * screen.x, position.y * screen.y}, ImGuiCond_Once);
    ImGui::Begin(Name().c_str(), nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_AlwaysAutoResize);
    DrawContents();
    if (ImGui::Button(expanded ? COLLAPSE_TEXT : EXPAND_TEXT))
        ExpandCollapse();
    ImGui::End();
}

} // namespace Kivorra
