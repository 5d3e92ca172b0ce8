/*
 * Draws a button that opens and closes a list of checkboxes below it, and keeps the ticked options
 * by their text. A tick changes selectedOptions at once, but listeners hear of it when TogglePanel
 * closes the list. Until InitDropDown has been called there is nothing to tick.
 */
#include "services/devtools/console/MultiSelectDropDown.h"

#include "engine/reflection/Fields.h"

#include <fmt/ranges.h>
#include <imgui/imgui.h>

#include <algorithm>

namespace Kivorra {

void MultiSelectDropDown::Fields(engine::FieldVisitor& f)
{
    f("placeholderText", placeholderText);
    f("OnDropDownValueChanged", OnDropDownValueChanged);
    f.Shown("selectedOptions", selectedOptions);
}

void MultiSelectDropDown::InitDropDown(std::vector<std::string> newOptions)
{
    options = std::move(newOptions);
    // No event is raised here, and an open list stays open.
    selectedOptions.clear();
}

void MultiSelectDropDown::TogglePanel()
{
    isPanelShown = !isPanelShown;
    if (!isPanelShown)
        OnDropDownValueChanged(selectedOptions);
}

bool MultiSelectDropDown::IsTicked(const std::string& option) const
{
    return std::ranges::find(selectedOptions, option) != selectedOptions.end();
}

// Ticking twice keeps one entry in its old place; unticking and ticking again moves the option to
// the end.
void MultiSelectDropDown::SetTicked(const std::string& option, bool ticked)
{
    if (!ticked)
        std::erase(selectedOptions, option);
    else if (!IsTicked(option))
        selectedOptions.push_back(option);
}

std::string MultiSelectDropDown::SelectedText() const
{
    return selectedOptions.empty() ? placeholderText : fmt::format("{}", fmt::join(selectedOptions, ", "));
}

void MultiSelectDropDown::Draw()
{
    ImGui::PushID(this);
    // ImGui takes the ID from "###" onwards, so the button remains the same item while its label
    // changes with the ticks. PushID(this) keeps several drop-downs in one window apart.
    if (ImGui::Button((SelectedText() + "###toggle").c_str()))
        TogglePanel();
    if (isPanelShown) {
        ImGui::Indent();
        for (const std::string& option : options)
            if (bool ticked = IsTicked(option); ImGui::Checkbox(option.c_str(), &ticked))
                SetTicked(option, ticked);
        ImGui::Unindent();
    }
    ImGui::PopID();
}

} // namespace Kivorra
