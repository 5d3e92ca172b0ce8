/*
 * Keeps each tab as a pair of object and button, and draws the bar, the marks and the visible tab.
 * A click goes through the button's OnClick to ShowCustomTab, which hides all tabs before it
 * activates one. Each SetWarning on a button raises an event that makes UpdateWarningMark work out
 * the menu button's mark anew. Log messages come in through HandleLog, which marks the "Logs"
 * button and passes them on to its tab.
 */
#include "services/devtools/console/Console.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "services/devtools/console/ConsoleTab.h"
#include "services/devtools/console/Widgets.h"
#include "services/devtools/tabs/ContentText.h"

#include <imgui/imgui.h>

#include <algorithm>

using engine::LogKind;

namespace Kivorra {

namespace {

constexpr float kBottomMargin = 50; // in pixels of a screen with 1080 rows

/// A dot on the upper right corner of the widget drawn last.
void DrawMark(engine::Color color)
{
    // With a font size of 18 the radius is 6 and the centre lies 3 pixels inside the corner on
    // both axes, so the dot sticks out by 3.
    const float radius = ImGui::GetFontSize() / 3;
    const ImVec2 centre{ImGui::GetItemRectMax().x - radius / 2, ImGui::GetItemRectMin().y + radius / 2};
    ImGui::GetWindowDrawList()->AddCircleFilled(centre, radius, color.Packed());
}

} // namespace

void Console::Fields(engine::FieldVisitor& f)
{
    f("logsActive", logsActive);
    f.Method("ShowHideButtons", this, &Console::ShowHideButtons);
}

engine::Object& Console::AddTab(const std::string& name, const engine::Object& tab)
{
    engine::Object& copy = engine::Copy(tab, &GetObject());
    copy.SetName("Tab-" + name);
    copy.SetActive(false);
    auto button = std::make_unique<ConsoleButton>(name);
    button->OnWarningImageUpdate.Add(this, &Console::UpdateWarningMark);
    button->OnClick.Add(&copy, [this, &copy] { ShowCustomTab(copy); });
    // The button is held by pointer, so its address stays the same when the vector grows.
    // GetButtonForTab hands that address out, and DrawBar uses it as an id.
    customTabs.push_back({copy, std::move(button)});
    return copy;
}

void Console::RemoveTab(const std::string& name)
{
    if (const Tab* tab = Find(name)) {
        engine::Destroy(*tab->object);
        // The distance from the start of the vector is the index. Erasing comes last, because
        // `tab` points into the vector.
        customTabs.erase(customTabs.begin() + (tab - customTabs.data()));
    }
}

void Console::ShowCustomTab(engine::Object& tab)
{
    HideAllTabs();
    tab.SetActive(true);
}

void Console::HideAllTabs()
{
    for (const Tab& tab : customTabs)
        tab.object->SetActive(false);
}

void Console::ShowHideButtons()
{
    buttonsEnabled = !buttonsEnabled;
    if (!buttonsEnabled)
        HideAllTabs();
}

const Console::Tab* Console::Find(std::string_view name) const
{
    // Compares the button's text, as the object's own name has the prefix "Tab-".
    const auto found = std::ranges::find_if(customTabs, [&](const Tab& t) { return t.button->ButtonText() == name; });
    return found == customTabs.end() ? nullptr : &*found;
}

ConsoleButton* Console::GetButtonForTab(std::string_view name) const
{
    const Tab* tab = Find(name);
    return tab ? tab->button.get() : nullptr;
}

engine::Object* Console::GetTab(std::string_view name) const
{
    const Tab* tab = Find(name);
    return tab ? tab->object.Get() : nullptr;
}

engine::Object* Console::VisibleTab() const
{
    for (const Tab& tab : customTabs)
        if (tab.object->IsActiveItself())
            return tab.object.Get();
    return nullptr;
}

void Console::HandleLog(const DebugLog& log)
{
    // Content found here proves that a tab named "Logs" exists, so the button lookups below need
    // no null test.
    auto* logs = Content<ContentText>("Logs");
    if (!logsActive || !logs)
        return;
    if (log.type == LogKind::Error || log.type == LogKind::Exception) {
        // Keeps later warnings from turning the red mark yellow.
        hasErrors = true;
        GetButtonForTab("Logs")->SetWarning({{Widgets::kRed, true}});
    } else if (log.type == LogKind::Warning && !hasErrors) {
        GetButtonForTab("Logs")->SetWarning({{Widgets::kYellow, false}});
    }
    logs->AddLog(log);
}

void Console::LogVersion(std::string text)
{
    if (auto* versions = Content<ContentText>("Versions"))
        versions->AddLog(std::move(text), 0);
}

void Console::ClearIndicator()
{
    hasErrors = false;
    warningMark.reset();
}

void Console::UpdateWarningMark()
{
    warningMark.reset();
    // Yellow, red, yellow ends at the red one; with two warnings and no error, the later one wins.
    for (const Tab& tab : customTabs)
        if (const auto& warning = tab.button->GetWarning()) {
            warningMark = warning->color;
            if (warning->isError)
                return;
        }
}

float Console::WantedHeight() const
{
    // The margin grows with the screen: with a design height of 1080, a screen of 2160 rows leaves
    // 100 free and gives 2060.
    return VisibleTab() ? engine::Screen::Size().y * (1 - kBottomMargin / engine::Screen::kDesignHeight) : 0;
}

void Console::DrawMenuButton()
{
    if (ImGui::Button("Menu"))
        ShowHideButtons();
    if (warningMark)
        DrawMark(*warningMark);
}

void Console::DrawTabs()
{
    if (buttonsEnabled)
        DrawBar();
    // Looked up after the bar is drawn, since a click there can change which tab is visible.
    const engine::Object* tab = VisibleTab();
    if (!tab)
        return;
    ImGui::Separator();
    ImGui::BeginChild(tab->Name().c_str());
    if (auto* content = tab->Get<ConsoleTab>())
        content->Draw();
    // ImGui requires this call whatever BeginChild returned.
    ImGui::EndChild();
}

void Console::DrawBar()
{
    const ImGuiStyle& style = ImGui::GetStyle();
    // Points to the button itself and not to its entry in the vector, which may move when the
    // click adds a tab.
    ConsoleButton* clicked = nullptr;
    for (const Tab& tab : customTabs) {
        const std::string& label = tab.button->ButtonText();
        if (&tab != &customTabs.front()) {
            // Wraps the bar: the free width is known only once the cursor stands beside the
            // previous button. If the label and its padding on both sides do not fit there,
            // NewLine moves on to the next row.
            ImGui::SameLine();
            if (ImGui::GetContentRegionAvail().x < ImGui::CalcTextSize(label.c_str()).x + 2 * style.FramePadding.x)
                ImGui::NewLine();
        }
        // Tabs may share a name, and ImGui would take buttons with equal labels for the same
        // widget.
        ImGui::PushID(tab.button.get());
        if (tab.object->IsActiveItself() ? Widgets::Button(label, engine::kWhite) : ImGui::Button(label.c_str()))
            clicked = tab.button.get();
        ImGui::PopID();
        // Has to follow the button directly, because DrawMark places the dot by the last widget
        // drawn.
        if (const auto& warning = tab.button->GetWarning())
            DrawMark(warning->color);
    }
    if (clicked)
        clicked->OnClick(); // after the loop: a tab that is shown may add others
}

} // namespace Kivorra
