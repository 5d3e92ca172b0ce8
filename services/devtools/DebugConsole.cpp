#include "services/devtools/DebugConsole.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/devgui/DevGui.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Time.h"
#include "services/ads/AdServices.h"
#include "services/base/SavedData.h"
#include "services/base/ServiceSettings.h"
#include "services/base/SystemUtils.h"
#include "services/base/TextUtils.h"
#include "services/base/TimeUtils.h"
#include "services/devtools/PackageVersions.h"
#include "services/devtools/console/ActionButton.h"
#include "services/devtools/console/Console.h"
#include "services/devtools/console/Widgets.h"
#include "services/devtools/tabs/ContentAds.h"
#include "services/devtools/tabs/ContentGeneral.h"
#include "services/devtools/tabs/ContentText.h"

#include <fmt/ranges.h>
#include <imgui/imgui.h>
#include <openssl/sha.h>

#include <array>
#include <deque>

using engine::Time;

namespace Kivorra {

namespace {

constexpr const char* KEY_SAVED_STATE = "debug_console_enabled";
constexpr int CLICK_THRESHOLD = 7;
constexpr double INPUT_ACTIVATION_LIMIT = 15; // seconds
constexpr size_t kMostQueuedLogs = 2000;
// Shares of the screen's width that keep the game's corner buttons in reach.
constexpr float kLeftMargin = 0.09f;
constexpr float kRightMargin = 0.16f;

struct ConsoleState final : engine::Referable {
    engine::Ref<DebugConsole> instance;
    std::deque<DebugLog> logsQueue; // the newest messages that arrived while the console was closed
    engine::Event<> onShow;
    engine::Event<> onHide;

    void HandleLogs(const engine::LogLine& line)
    {
        DebugLog log{engine::Scenes::Active().Name(), Time::Utc(), line.text, line.about, line.kind};
        if (DebugConsole::IsOpen())
            return instance->GetConsole().HandleLog(log);
        if (logsQueue.size() == kMostQueuedLogs)
            logsQueue.pop_front();
        logsQueue.push_back(std::move(log));
    }
};
engine::PerRun<ConsoleState> consoleState;

/// Without a digest in the settings no phrase matches.
bool IsAccessPhrase(const std::string& text)
{
    std::array<unsigned char, SHA512_DIGEST_LENGTH> digest{};
    SHA512(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest.data());
    return fmt::format("{:02x}", fmt::join(digest, "")) == ServiceSettings::Get().consoleDigest;
}

std::string GameInfo()
{
    return fmt::format("Game ID: {}, v:{}\nScene ID: {}\nCurrent time: {}   FPS: {}", SystemUtils::GetBundleID(),
                       SystemUtils::GetVersion(), engine::Scenes::Active().Name(),
                       Utils::TimeUtils::LocalTimeText(Time::Utc()),
                       Time::RealDelta() > 0 ? static_cast<int>(1 / Time::RealDelta()) : 0);
}

} // namespace

void DebugConsole::RegisterLogs() { engine::Log::OnLine().Add(&*consoleState, &ConsoleState::HandleLogs); }

DebugConsole* DebugConsole::Instance() { return consoleState->instance.Get(); }
bool DebugConsole::IsOpen() { return consoleState->instance && consoleState->instance->isOpen; }
engine::Event<>& DebugConsole::OnShow() { return consoleState->onShow; }
engine::Event<>& DebugConsole::OnHide() { return consoleState->onHide; }

void DebugConsole::AddCommand(const std::string& name, std::string description, CommandCallback callback,
                              bool enableOnLockedConsole)
{
    const DebugConsoleCommand command{std::move(description), std::move(callback)};
    if (enableOnLockedConsole)
        consoleState->instance->lockedCommandList[name] = command;
    consoleState->instance->commandList[name] = command;
}

engine::Object& DebugConsole::AddTab(const std::string& name, const engine::Object& tab)
{
    return consoleState->instance->console->AddTab(name, tab);
}

void DebugConsole::RemoveTab(const std::string& name) { consoleState->instance->console->RemoveTab(name); }

void DebugConsole::AddSDKVersion(const std::vector<PackageVersion>& versions)
{
    std::string row;
    for (const PackageVersion& version : versions)
        row += version.ToString() + "\n";
    consoleState->instance->console->LogVersion(std::move(row));
}

void DebugConsole::UpdateLastAdInfo(const std::string& adNetwork, const std::string& adType, bool rewardGiven)
{
    if (auto* tab = console->Content<ContentAds>("Ads"))
        tab->SetLastAdInfo(fmt::format("Last completed ad info:\nAd network: {}\nAd type: {}\nReward given: {}\n",
                                       adNetwork, adType, TextUtils::TrueOrFalse(rewardGiven)));
}

void DebugConsole::Fields(engine::FieldVisitor& f)
{
    f("console", console);
    f("defaultTabs", defaultTabs);
    f.Shown("isOpen", isOpen);
    f.Shown("isInputShown", isInputShown);
}

void DebugConsole::Created()
{
    if (consoleState->instance) {
        SetEnabled(false);
        return engine::Destroy(*this);
    }
    consoleState->instance = this;
    for (const auto& [name, tab] : defaultTabs)
        console->AddTab(name, *tab);
    if (auto* general = console->Content<ContentGeneral>("General"))
        general->Init();
    PackageVersions::Init();
}

void DebugConsole::Started()
{
    AddCommand("close", "Closes console", [this](const std::string&) { Close(); });
    AddCommand("help", "List of all commands", [this](const std::string&) { ListAllCommands(); });
    if (SavedData::GetInt(KEY_SAVED_STATE) > 0)
        Show();
}

void DebugConsole::Update()
{
    if (!isInputShown && ActionButton::ActionCounted() >= CLICK_THRESHOLD) {
        ActionButton::Reset();
        SetInputShown(true);
        wantsFocus = true;
        inputTimeout = INPUT_ACTIVATION_LIMIT;
    }
    if (isInputShown && !isOpen && (inputTimeout -= Time::UnscaledDelta()) <= 0)
        Close();
}

void DebugConsole::Submit(const std::string& line)
{
    if (!isOpen && IsAccessPhrase(line))
        return Show();
    const std::string word = line.substr(0, line.find(' '));
    if (const DebugConsoleCommand* command = (isOpen ? commandList : lockedCommandList).Find(word))
        CommandCallback(command->commandCallback)(line); // a copy: the command may add others
    else if (!isOpen)
        Close();
    else if (!word.empty())
        Reply("Command '" + word + "' not found, use 'help' to get all commands");
}

void DebugConsole::Show()
{
    isOpen = true;
    console->GetObject().SetActive(true);
    SetInputShown(true);
    SavedData::SetInt(KEY_SAVED_STATE, 1);
    consoleState->onShow();
    const std::deque<DebugLog> earlier = std::exchange(consoleState->logsQueue, {});
    for (const DebugLog& log : earlier)
        console->HandleLog(log);
}

void DebugConsole::Close()
{
    ActionButton::Reset();
    isOpen = false;
    console->GetObject().SetActive(false);
    SetInputShown(false);
    SavedData::SetInt(KEY_SAVED_STATE, 0);
    consoleState->onHide();
}

/// The text field is there whenever anything of the console is, so a hidden console draws nothing at all.
void DebugConsole::SetInputShown(bool shown)
{
    if (std::exchange(isInputShown, shown) == shown)
        return;
    typed.clear();
    if (shown)
        engine::DevGui::OnDraw().Add(this, &DebugConsole::Draw);
    else
        engine::DevGui::OnDraw().Remove(this, &DebugConsole::Draw);
}

void DebugConsole::ListAllCommands() const
{
    std::string text = "List of all available commands:";
    for (const auto& [name, command] : commandList)
        text += fmt::format("\n'{}' - {}", name, command.description);
    Reply(std::move(text));
}

void DebugConsole::Reply(std::string text) const
{
    if (auto* logs = console->Content<ContentText>("Logs"))
        logs->AddLog(std::move(text), static_cast<size_t>(engine::LogKind::Info));
}

void DebugConsole::Draw()
{
    if (AdServices::IsAdOnScreen()) // the console would cover the ad's buttons
        return;
    const engine::Vec2 screen = engine::Screen::Size();
    ImGui::SetNextWindowPos({screen.x * kLeftMargin, 0});
    ImGui::SetNextWindowSize({screen.x * (1 - kLeftMargin - kRightMargin), isOpen ? console->WantedHeight() : 0});
    ImGui::Begin("Console", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    if (isOpen) {
        Widgets::Label(GameInfo(), Widgets::kGrey);
        console->DrawMenuButton();
        ImGui::SameLine();
    }
    DrawInput();
    if (isOpen)
        console->DrawTabs();
    ImGui::End();
}

void DebugConsole::DrawInput()
{
    if (wantsFocus && !ImGui::IsMouseDown(ImGuiMouseButton_Left)) { // a finger outside would take the focus away
        wantsFocus = false;
        ImGui::SetWindowFocus(); // an unfocused window would ignore the next line
        ImGui::SetKeyboardFocusHere();
    }
    const bool isEntered = Widgets::LineField("##line", typed, isOpen ? "help" : "", !isOpen);
    if (isEntered || ImGui::IsItemDeactivated()) {
        wantsFocus = isEntered;
        Submit(std::exchange(typed, {}));
    }
}

} // namespace Kivorra
