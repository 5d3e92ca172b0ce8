#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"
#include "services/devtools/PackageVersion.h"

#include <functional>

namespace Kivorra {

class Console;

/// The hidden developer console. Seven presses in a row on its ActionButton open a text field for 15 seconds; the
/// phrase whose digest the service settings hold opens the console. It stays open, also across launches, until "close".
class DebugConsole final : public engine::Component {
public:
    /// Gets the whole typed line.
    using CommandCallback = std::function<void(const std::string& line)>;

    /// Captures the log from now on. Call before anything is logged.
    static void RegisterLogs();

    static DebugConsole* Instance();
    static bool IsOpen();
    static engine::Event<>& OnShow();
    static engine::Event<>& OnHide();

    // These need the console to exist, as it does once the services have started.
    /// Replaces a command of that name. With `enableOnLockedConsole` it can also be typed in place of the phrase.
    static void AddCommand(const std::string& name, std::string description, CommandCallback callback,
                           bool enableOnLockedConsole = false);
    /// `tab` is the root of a template with a ConsoleTab component. Gives its copy.
    static engine::Object& AddTab(const std::string& name, const engine::Object& tab);
    static void RemoveTab(const std::string& name);
    static void AddSDKVersion(const std::vector<PackageVersion>& versions);

    Console& GetConsole() const { return *console; }
    void UpdateLastAdInfo(const std::string& adNetwork, const std::string& adType, bool rewardGiven);
    bool IsInputShown() const { return isInputShown; }
    /// What happens when the editing of the text field ends.
    void Submit(const std::string& line);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void Update() override;

private:
    struct DebugConsoleCommand {
        std::string description;
        CommandCallback commandCallback;
    };
    using Commands = engine::Dictionary<std::string, DebugConsoleCommand>;

    void Show();
    void Close();
    void SetInputShown(bool shown);
    void ListAllCommands() const;
    void Reply(std::string text) const;
    void Draw();
    void DrawInput();

    engine::Ref<Console> console;
    engine::Dictionary<std::string, engine::Ref<engine::Object>> defaultTabs; // templates by tab name, in bar order

    Commands commandList;
    Commands lockedCommandList;
    bool isOpen = false;
    bool isInputShown = false;
    bool wantsFocus = false;
    double inputTimeout = 0;
    std::string typed;
};

} // namespace Kivorra
