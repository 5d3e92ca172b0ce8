/*
 * Builds labels, buttons, text fields, drop-downs and a scrolling list from Dear ImGui calls, to
 * be used between the Begin and End of a window. Text fields edit the caller's string in place,
 * growing it through a callback. Labels hand short texts to ImGui's own wrapping and cut long ones
 * into lines, of which just those in view are drawn. The drop-down for numbers is the one for
 * strings with its index shifted.
 */
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

#include <algorithm>
#include <cfloat>
#include <vector>

namespace Kivorra::Widgets {

namespace {

constexpr float kFieldWidth = 10;  // in font heights
constexpr size_t kLongText = 1000; // bytes
constexpr int kSettlingFrames = 3;
constexpr float kNearEnd = 40; // pixels from the end within which a list follows new rows

// ImGui calls this when the length of the edited text changes. Resizing may move the characters,
// so Buf has to be pointed at them again, or ImGui would go on writing to freed memory.
int ResizeString(ImGuiInputTextCallbackData* data)
{
    auto& text = *static_cast<std::string*>(data->UserData);
    text.resize(static_cast<size_t>(data->BufTextLen));
    data->Buf = text.data();
    return 0;
}

bool InputString(const char* id, std::string& text, const char* hint, ImGuiInputTextFlags flags)
{
    // The size includes the terminating zero that std::string keeps behind its characters, hence
    // capacity() + 1.
    return ImGui::InputTextWithHint(id, hint, text.data(), text.capacity() + 1,
                                    flags | ImGuiInputTextFlags_CallbackResize, &ResizeString, &text);
}

// Cuts at line breaks and where the width runs out, and drops the spaces at a cut. "ab\n\ncd"
// gives "ab", an empty line and "cd". The views point into `text`, so its characters must outlive
// them.
std::vector<std::string_view> WrapLines(std::string_view text, float width)
{
    std::vector<std::string_view> lines;
    const ImFont& font = *ImGui::GetFont();
    const float scale = ImGui::GetFontSize() / font.FontSize;
    while (!text.empty()) {
        const std::string_view line = text.substr(0, text.find('\n'));
        const char* const end = font.CalcWordWrapPositionA(scale, line.data(), line.data() + line.size(), width);
        // Takes at least one byte of a line that isn't empty; otherwise a width narrower than one
        // character would keep the loop from ending.
        const size_t fitting = std::max(static_cast<size_t>(end - line.data()), size_t(!line.empty()));
        lines.push_back(line.substr(0, fitting));
        const size_t next = std::min(line.find_first_not_of(' ', fitting), line.size());
        // When the whole line is used up, one more byte is removed for its line break; the last
        // line may have none, so the count is limited to what is left.
        text.remove_prefix(std::min(next == line.size() ? next + 1 : next, text.size())); // with the line break
    }
    return lines;
}

/// ImGui draws a wrapped text whole even where only a part is in view, and a window may have 65,536 vertices.
void LongText(std::string_view text)
{
    const std::vector<std::string_view> lines = WrapLines(text, ImGui::GetContentRegionAvail().x);
    // Without spacing the rows lie exactly one text line height apart, the height given to the
    // clipper. Any other distance would make it pick the wrong rows.
    ImGui::PushStyleVar(ImGuiStyleVar_ItemSpacing, {0, 0});
    ImGui::BeginGroup(); // one item to click on
    ImGuiListClipper inView;
    inView.Begin(static_cast<int>(lines.size()), ImGui::GetTextLineHeight());
    while (inView.Step())
        for (auto i = static_cast<size_t>(inView.DisplayStart); i < static_cast<size_t>(inView.DisplayEnd); ++i)
            ImGui::TextUnformatted(lines[i].data(), lines[i].data() + lines[i].size());
    ImGui::EndGroup();
    ImGui::PopStyleVar();
}

void LabelBefore(const std::string& label)
{
    // Lowers the text to the height of the text inside the framed widget that follows.
    ImGui::AlignTextToFramePadding();
    Label(label);
    ImGui::SameLine();
}

} // namespace

void Label(std::string_view text, engine::Color color)
{
    // An empty text still takes up a row.
    if (text.empty())
        return ImGui::NewLine();
    ImGui::PushStyleColor(ImGuiCol_Text, color.Packed());
    if (text.size() > kLongText) {
        LongText(text);
    } else {
        ImGui::PushTextWrapPos();
        ImGui::TextUnformatted(text.data(), text.data() + text.size());
        ImGui::PopTextWrapPos();
    }
    ImGui::PopStyleColor();
}

bool Button(const std::string& label, engine::Color color)
{
    // The colour for a held button is left to the style, so a press remains visible. The count in
    // PopStyleColor must match these three pushes.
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
    LabelBefore(label);
    ImGui::SetNextItemWidth(kFieldWidth * ImGui::GetFontSize());
    // The label is already drawn, so "##" hides it here and it serves as the ID. Two fields with
    // the same label need different ID scopes.
    InputString(("##" + label).c_str(), text, "", ImGuiInputTextFlags_AutoSelectAll);
    return ImGui::IsItemDeactivatedAfterEdit();
}

bool LineField(const char* id, std::string& text, const char* hint, bool isSecret)
{
    ImGui::SetNextItemWidth(-FLT_MIN);
    InputString(id, text, hint, isSecret ? ImGuiInputTextFlags_Password : ImGuiInputTextFlags_None);
    // A click elsewhere also ends the editing, so the key is checked to tell Enter apart.
    return ImGui::IsItemDeactivated() && ImGui::IsKeyPressed(ImGui::GetKeyIndex(ImGuiKey_Enter));
}

bool DropDown(const char* id, std::span<const std::string> options, size_t& index)
{
    float widest = 0;
    for (const std::string& option : options)
        widest = std::max(widest, ImGui::CalcTextSize(option.c_str()).x);
    // The arrow button is one frame height wide; the other leaves room for the padding around the
    // text.
    ImGui::SetNextItemWidth(widest + 2 * ImGui::GetFrameHeight());
    // An index past the end is allowed: the closed list then shows no text.
    if (!ImGui::BeginCombo(id, index < options.size() ? options[index].c_str() : "", ImGuiComboFlags_HeightLarge))
        return false;
    // Marks the old choice while `index` may change in the loop; picking the same option again
    // returns false.
    const size_t before = index;
    for (size_t i = 0; i < options.size(); ++i) {
        ImGui::PushID(static_cast<int>(i)); // options may read alike
        if (ImGui::Selectable(options[i].c_str(), i == before))
            index = i;
        ImGui::PopID();
    }
    ImGui::EndCombo();
    return index != before;
}

bool NumberDropDown(const std::string& label, int& number, int first, int last)
{
    std::vector<std::string> options;
    for (int option = first; option <= last; ++option)
        options.push_back(std::to_string(option));
    // With first = 5, the number 7 has index 2. A number below first wraps to a huge index, so the
    // list shows no choice and the number stays until one is picked.
    auto index = static_cast<size_t>(number - first);
    LabelBefore(label);
    if (!DropDown(("##" + label).c_str(), options, index))
        return false;
    number = first + static_cast<int>(index);
    return true;
}

void BeginPanel(const char* title, engine::Vec2 position, bool takesFocus)
{
    const ImVec2 screen = ImGui::GetIO().DisplaySize;
    // Set once per run, so the panel stays where it was dragged to.
    ImGui::SetNextWindowPos({position.x * screen.x, position.y * screen.y}, ImGuiCond_Once);
    ImGui::Begin(title, nullptr,
                 ImGuiWindowFlags_AlwaysAutoResize | ImGuiWindowFlags_NoCollapse |
                     (takesFocus ? 0 : ImGuiWindowFlags_NoFocusOnAppearing));
}

// Just sets the counter; End does the scrolling, once the rows are drawn.
void FollowingList::ScrollToEnd() { heldFrames = kSettlingFrames; }

void FollowingList::Begin(bool hasNewRows)
{
    ImGui::BeginChild("Rows");
    // ImGui still knows the extent of the previous frame here, so new rows don't count yet. With a
    // maximum of 500 the list follows from 460 on; further up, the reader's position is left
    // alone.
    if (hasNewRows && ImGui::GetScrollY() >= ImGui::GetScrollMaxY() - kNearEnd)
        ScrollToEnd();
}

void FollowingList::End()
{
    if (heldFrames > 0) {
        --heldFrames;
        // Brings the current position, just after the last row, to the bottom edge, so it must
        // come after the rows and before EndChild. It is repeated because ImGui learns the new
        // extent a frame late.
        ImGui::SetScrollHereY(1);
    }
    ImGui::EndChild();
}

} // namespace Kivorra::Widgets
