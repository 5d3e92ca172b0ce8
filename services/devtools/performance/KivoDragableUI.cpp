/*
 * Puts a subclass's contents into a movable panel, above a button that switches between expanded
 * and collapsed. ExpandCollapse flips the state first and then calls OnExpand or OnCollapse.
 */
#include "services/devtools/performance/KivoDragableUI.h"

#include "engine/reflection/Fields.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

namespace Kivorra {

namespace {

constexpr const char* EXPAND_TEXT = "Expand";
constexpr const char* COLLAPSE_TEXT = "Collapse";

} // namespace

void KivoDragableUI::Fields(engine::FieldVisitor& f)
{
    f("title", title);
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
    Widgets::BeginPanel(title.c_str(), position, false); // a command shows it while the next is being typed
    DrawContents();
    // The contents are already drawn at this point, so what a press changes in them shows from the
    // next frame.
    if (ImGui::Button(expanded ? COLLAPSE_TEXT : EXPAND_TEXT))
        ExpandCollapse();
    ImGui::End();
}

} // namespace Kivorra
