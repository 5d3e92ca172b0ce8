#include "services/devtools/tabs/ContentText.h"

#include "engine/platform/Clipboard.h"
#include "engine/platform/Folders.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Time.h"
#include "services/ads/AdServices.h"
#include "services/base/FileWrapper.h"
#include "services/base/KivoLogger.h"
#include "services/base/SystemUtils.h"
#include "services/base/TextUtils.h"
#include "services/base/TimeUtils.h"
#include "services/base/config/AppConfig.h"
#include "services/devtools/console/Console.h"

#include <imgui/imgui.h>

#include <algorithm>

using Kivorra::Logging::KivoLogger;
using Kivorra::TextUtils::TrueOrFalse;
using Kivorra::Utils::TimeUtils;

namespace Kivorra {

namespace {

constexpr size_t kMostHiddenRows = 2000;

/// Adds the state of the ads to the log, for whoever gets the saved text.
void LogAdsState(Console& console)
{
    const auto log = [&](std::string text) {
        console.HandleLog({engine::Scenes::Active().Name(), engine::Time::Utc(), std::move(text)});
    };
    if (AppConfig::IsApplied()) {
        const AppConfigSettings& settings = AppConfig::Settings();
        log(fmt::format("AppConfig.settings.ads_enabled: {}", TrueOrFalse(settings.ads_enabled)));
        log(fmt::format("AppConfig.settings.rewarded_ads_enabled: {}", TrueOrFalse(settings.rewarded_ads_enabled)));
        log(fmt::format("AppConfig.settings.interstitial_ads_enabled: {}",
                        TrueOrFalse(settings.interstitial_ads_enabled)));
    }
    log(fmt::format("AdServices.state: {}", static_cast<int>(AdServices::GetState())));
}

} // namespace

void ContentText::Fields(engine::FieldVisitor& f)
{
    f("logColors", logColors);
    f("rowsLimit", rowsLimit);
    f("isSDKLogs", isSDKLogs);
    f("hasLogControls", hasLogControls);
    f.Getter("Texts", this, &ContentText::Texts);
}

std::vector<std::string> ContentText::Texts() const
{
    std::vector<std::string> texts;
    for (const auto& row : rows)
        if (row->IsVisible())
            texts.push_back(row->FullText());
    return texts;
}

LogEntry& ContentText::AddLog(std::string text, size_t color, std::optional<SDKDebug::ServiceName> filter)
{
    rows.push_back(std::make_shared<LogEntry>(std::move(text),
                                              color < logColors.size() ? logColors[color] : engine::kWhite, filter));
    Trim(kMostHiddenRows);
    return *rows.back();
}

void ContentText::AddLog(const DebugLog& log)
{
    std::string text =
        fmt::format("{}\n{}{}{}\n{}\n", log.logString, log.stackTrace, log.stackTrace.empty() ? "" : "\n",
                    log.sceneName, TimeUtils::LocalTimeText(log.time));
    const std::shared_ptr<LogEntry> last = lastLogEntry.lock();
    if (last && log.logString == lastDebugLog.logString && log.stackTrace == lastDebugLog.stackTrace) {
        last->IncreaseCounter();
        return last->UpdateText(std::move(text));
    }
    AddLog(std::move(text), static_cast<size_t>(log.type));
    lastLogEntry = rows.back();
    lastDebugLog = log;
}

void ContentText::Trim(size_t limit)
{
    while (rows.size() > limit)
        rows.pop_front();
}

void ContentText::SwitchedOn()
{
    Update();
    view.ScrollToEnd();
}

void ContentText::Update()
{
    if (isSDKLogs)
        for (const SDKLog& log : SDKDebug::TakeLogs())
            AddLog(fmt::format("{}\n{}\n", log.message, TimeUtils::LocalTimeText(log.date)), 0, log.serviceName);
    Trim(rowsLimit);
}

void ContentText::ChangePauseState()
{
    Console& console = *GetInParents<Console>();
    console.SetLogsActive(!console.LogsActive());
}

void ContentText::ClearWarningIndicator()
{
    if (ConsoleButton* button = GetInParents<Console>()->GetButtonForTab("Logs"))
        button->SetWarning({});
}

std::string ContentText::CollectText() const
{
    Console& console = *GetInParents<Console>();
    if (!isSDKLogs)
        LogAdsState(console);
    std::vector<const LogEntry*> wanted;
    for (const ContentText* list : console.GetAllInChildren<ContentText>(true))
        for (const auto& row : list->rows)
            if (row->IsDebugLog() == isSDKLogs)
                wanted.push_back(row.get());
    std::ranges::sort(wanted, {}, &LogEntry::Serial);
    std::string text;
    for (const LogEntry* row : wanted)
        text += row->FullText() + "\n";
    return text;
}

void ContentText::SaveLogs()
{
    const std::string path =
        fmt::format("{}/_{}_{}{}.txt", engine::Folders::Get().data, SystemUtils::GetBundleID(),
                    TimeUtils::LocalTimeText(engine::Time::Utc(), "%H:%M"), isSDKLogs ? "_sdk_logs" : "_logs");
    FileWrapper::WriteFileAsync(path, CollectText(), [path](FileTaskCode code) {
        if (code == FileTaskCode::Success)
            KivoLogger::Log("Logs were saved in: " + path);
        else
            KivoLogger::LogError("Logs could not be saved in: " + path);
    });
}

void ContentText::CopyLogs()
{
    engine::Clipboard::SetText(CollectText());
    KivoLogger::Log("Logs were coppied");
}

void ContentText::Draw()
{
    if (ImGui::Button("Save"))
        SaveLogs();
    if (Widgets::ButtonBeside("Copy"))
        CopyLogs();
    if (hasLogControls) {
        if (Widgets::ButtonBeside(GetInParents<Console>()->LogsActive() ? "Pause Logs" : "Continue Logs"))
            ChangePauseState();
        if (Widgets::ButtonBeside("Clear Warning"))
            ClearWarningIndicator();
    }

    const uint64_t newest = rows.empty() ? 0 : rows.back()->Serial();
    view.Begin(std::exchange(newestDrawn, newest) != newest);
    for (const auto& row : rows)
        row->Draw();
    view.End();
}

} // namespace Kivorra
