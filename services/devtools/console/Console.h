#pragma once

#include "engine/core/Color.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "services/devtools/console/DebugLog.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Kivorra {

/// A tab's button on the bar, with a mark that says that the tab needs attention.
class ConsoleButton {
public:
    struct Warning {
        engine::Color color;
        bool isError = false;
    };

    explicit ConsoleButton(std::string name) : buttonName(std::move(name)) {}

    const std::string& ButtonText() const { return buttonName; }
    const std::optional<Warning>& GetWarning() const { return warning; }
    void SetWarning(std::optional<Warning> newWarning)
    {
        warning = newWarning;
        OnWarningImageUpdate();
    }

    engine::Event<> OnClick;
    engine::Event<> OnWarningImageUpdate;

private:
    std::string buttonName;
    std::optional<Warning> warning;
};

/// The window of the developer console: a bar of buttons, and at most one visible tab. The tabs are its children.
class Console final : public engine::Component {
public:
    /// Adds a hidden copy of the template. Names need not be unique.
    engine::Object& AddTab(const std::string& name, const engine::Object& tab);
    void RemoveTab(const std::string& name);
    void ShowCustomTab(engine::Object& tab);
    void HideAllTabs();
    /// Hiding the bar also hides the visible tab.
    void ShowHideButtons();

    // Of the first tab of that name; null without one.
    ConsoleButton* GetButtonForTab(std::string_view name) const;
    engine::Object* GetTab(std::string_view name) const;
    template <class T>
    T* Content(std::string_view tabName) const
    {
        const engine::Object* tab = GetTab(tabName);
        return tab ? tab->Get<T>() : nullptr;
    }

    /// Marks the "Logs" button for errors and warnings, and adds the message to that tab. Dropped while logs are
    /// paused.
    void HandleLog(const DebugLog& log);
    void LogVersion(std::string text);
    bool LogsActive() const { return logsActive; }
    void SetLogsActive(bool on) { logsActive = on; }

    /// The colour of the first button with an error, else of the last with a warning.
    const std::optional<engine::Color>& WarningMark() const { return warningMark; }
    void ClearIndicator();

    // For DebugConsole, inside its window
    float WantedHeight() const; // 0: as its contents need
    void DrawMenuButton();
    void DrawTabs();

    void Fields(engine::FieldVisitor& f) override;

private:
    struct Tab {
        engine::Ref<engine::Object> object;
        std::unique_ptr<ConsoleButton> button;
    };

    const Tab* Find(std::string_view name) const;
    engine::Object* VisibleTab() const;
    void UpdateWarningMark();
    void DrawBar();

    bool logsActive = true;
    std::vector<Tab> customTabs;
    bool buttonsEnabled = false;
    bool hasErrors = false; // since the last ClearIndicator
    std::optional<engine::Color> warningMark;
};

} // namespace Kivorra
