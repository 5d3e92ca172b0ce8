#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

#include <cfloat>

namespace Kivorra::Widgets {

namespace {

constexpr float kFieldWidth = 10; // in font heights

int ResizeString(ImGuiInputTextCallbackData* data)
{
    auto& text = *static_cast<std::string*>(data->UserData);
    text.resize(static_cast<size_t>(data->BufTextLen));
    data->Buf = text.data();
    return 0;
}

bool InputString(const char* id, std::string& text, const char* hint, ImGuiInputTextFlags flags)
{
    return ImGui::InputTextWithHint(id, hint, text.data(), text.capacity() + 1,
                                    flags | ImGuiInputTextFlags_CallbackResize, &ResizeString, &text);
}

} // namespace

void Label(std::string_view text, engine::Color color)
{
    if (text.empty())
        return ImGui::NewLine();
    ImGui::PushStyleColor(ImGuiCol_Text, color.Packed());
    ImGui::PushTextWrapPos();
    ImGui::TextUnformatted(text.data(), text.data() + text.size());
    ImGui::PopTextWrapPos();
    ImGui::PopStyleColor();
}

bool Button(const std::string& label, engine::Color color)
{
    ImGui::PushStyleColor(ImGuiCol_Text, engine::kBlack.Packed());
    ImGui::PushStyleColor(ImGuiCol_Button, color.Packed());
    ImGui::PushStyleColor(ImGuiCol_ButtonHovered, color.Packed()); // a finger that has left still hovers
    const bool isPressed = ImGui::Button(label.c_str());
    ImGui::PopStyleColor(3);
    return isPressed;
}

bool ButtonBeside(const std::string& label)
{
    ImGui::SameLine();
    return ImGui::Button(label.c_str());
}

bool TextField(const std::string& label, std::string& text)
{
    ImGui::AlignTextToFramePadding();
    Label(label);
    ImGui::SameLine();
    ImGui::SetNextItemWidth(kFieldWidth * ImGui::GetFontSize());
    InputString(("##" + label).c_str(), text, "", ImGuiInputTextFlags_AutoSelectAll);
    return ImGui::IsItemDeactivatedAfterEdit();
}

bool LineField(const char* id, std::string& text, const char* hint, bool isSecret)
{
    ImGui::SetNextItemWidth(-FLT_MIN);
    InputString(id, text, hint, isSecret ? ImGuiInputTextFlags_Password : ImGuiInputTextFlags_None);
    return ImGui::IsItemDeactivated() && ImGui::IsKeyPressed(ImGui::GetKeyIndex(ImGuiKey_Enter));
}

} // namespace Kivorra::Widgets
