/*
 * Lays the panels out in one row of equally wide child windows, in the order of the list.
 */
#include "services/devtools/console/ConsoleColumns.h"

#include "engine/reflection/Fields.h"

#include <imgui/imgui.h>

namespace Kivorra {

void ConsoleColumns::Fields(engine::FieldVisitor& f) { f("panels", panels); }

void ConsoleColumns::Draw()
{
    const float gap = ImGui::GetStyle().ItemSpacing.x;
    // n columns have n - 1 gaps, so one gap is added before dividing and taken off each share: 4
    // panels in 320 pixels with a gap of 8 get 328 / 4 - 8 = 74.
    const float width = (ImGui::GetContentRegionAvail().x + gap) / float(panels.size()) - gap;
    for (const auto& panel : panels) {
        ImGui::BeginChild(panel->Name().c_str(), {width, 0}, true);
        panel->Draw();
        ImGui::EndChild();
        ImGui::SameLine();
    }
}

} // namespace Kivorra
