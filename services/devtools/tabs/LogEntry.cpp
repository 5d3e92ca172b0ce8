#include "services/devtools/tabs/LogEntry.h"

#include "engine/core/PerRun.h"
#include "engine/platform/Clipboard.h"
#include "engine/time/Time.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

#include <algorithm>

namespace Kivorra {

namespace {

constexpr size_t kShortLength = 100; // characters
constexpr double kEntryCopiedDuration = 3;
constexpr std::string_view kColorTag = "<color=";

engine::PerRun<uint64_t> rowsMade;

std::string WithoutColorTags(std::string text)
{
    for (size_t at = 0, end; (at = text.find(kColorTag, at)) != text.npos && (end = text.find('>', at)) != text.npos;)
        text.erase(at, end + 1 - at);
    return TextUtils::Replace(std::move(text), "</color>", "");
}

std::string Shorten(std::string_view text)
{
    const std::string_view line = text.starts_with('\n') ? text : text.substr(0, text.find('\n'));
    const bool isLong = TextUtils::Left(line, kShortLength - 1) != line;
    return std::string(TextUtils::Left(line, kShortLength)) + (isLong ? "..." : "");
}

} // namespace

LogEntry::LogEntry(std::string text, engine::Color rowColor, std::optional<SDKDebug::ServiceName> filter)
    : color(rowColor), filter(filter), serial(++*rowsMade)
{
    if (text.starts_with(kColorTag))
        engine::Color::Parse(text.substr(kColorTag.size(), text.find('>') - kColorTag.size()), color);
    UpdateText(std::move(text));
    shortText = Shorten(fullText);
}

void LogEntry::UpdateText(std::string text) { fullText = WithoutColorTags(std::move(text)); }

bool LogEntry::IsVisible() const
{
    return !filter || (std::ranges::count(SDKDebug::ActivatedDebugServices(), *filter) > 0 &&
                       SDKDebug::IsServiceInTestMode(*filter));
}

void LogEntry::CopyToClipboard()
{
    engine::Clipboard::SetText(fullText);
    copiedUntil = engine::Time::Now() + kEntryCopiedDuration;
}

void LogEntry::Draw()
{
    if (!IsVisible())
        return;
    ImGui::PushID(this);
    if (ImGui::SmallButton(engine::Time::Now() < copiedUntil ? "Coppied!" : "Copy"))
        CopyToClipboard();
    ImGui::SameLine();
    if (counter > 1) {
        Widgets::Label(std::to_string(counter) + "x", Widgets::kGrey);
        ImGui::SameLine();
    }
    Widgets::Label(showFull ? fullText : shortText, color);
    if (ImGui::IsItemClicked())
        showFull = !showFull;
    ImGui::PopID();
}

} // namespace Kivorra
