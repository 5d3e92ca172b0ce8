/*
 * Decides which seasonal event is on and has the scene decorated for it. The date comes from the
 * device or from a test date, and each event in the list judges it for itself. After every scene
 * load, TryToShowDecorations passes control to the scene's SeasonalDecorationsController if an
 * event is active and the saved setting allows it. The manager persists across scenes, while the
 * controller is looked up afresh each time.
 */
#include "game/seasons/SeasonalEventManager.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/scenes/ScenesManagement.h"
#include "game/seasons/SeasonalDecorationsController.h"
#include "services/base/SavedData.h"
#include "services/base/TextUtils.h"

#include <algorithm>
#include <optional>

using engine::Ref;
using Kivorra::SavedData;

namespace VidorudIvode {
namespace {

using Date = SeasonalEventSO::Date;

// Checks only the shape: "2024-1-05" fails for its length, while "2024-13-40" passes and is left
// for ParseDate to reject.
bool HasDatePattern(std::string_view text)
{
    return std::ranges::equal(text, std::string_view("0000-00-00"),
                              [](char c, char wanted) { return wanted == '0' ? c >= '0' && c <= '9' : c == wanted; });
}

std::optional<Date> ParseDate(std::string_view text)
{
    const auto parts = Kivorra::TextUtils::Split(text, '-');
    if (parts.size() != 3)
        return {};
    // Parts that are not numbers become 0, which no valid year, month or day can be.
    const auto number = [&](size_t part) { return Kivorra::TextUtils::ParseInt(parts[part]).value_or(0); };
    const int year = number(0), month = number(1), day = number(2);
    // Large values must go before the conversion, since the calendar types hold months and days in
    // a small range. The rest is left to ok(): it refuses 2023-02-29 but takes 2024-02-29.
    if (year < 1 || year > 9999 || month > 12 || day > 31)
        return {};
    const Date date = std::chrono::year(year) / month / day;
    return date.ok() ? std::optional(date) : std::nullopt;
}

Date DeviceDate()
{
    using namespace std::chrono;
    const int64_t utc = engine::Time::Utc();
    // The offset is added before rounding down to days, so the day changes at local midnight:
    // 23:30 UTC on 31 October with an offset of 60 minutes is already 1 November.
    return floor<days>(sys_time(milliseconds(utc)) + minutes(engine::Time::ZoneOffset(utc)));
}

} // namespace

void SeasonalEventManager::Fields(engine::FieldVisitor& f)
{
    f("seasonalEvents", seasonalEvents);
    f("useTestDate", useTestDate);
    f("testDate", testDate);
}

void SeasonalEventManager::Validate()
{
    // Empty entries go first, because the loop below and the event queries use every entry without
    // a null check.
    std::erase(seasonalEvents, nullptr);
    for (const Ref<SeasonalEventSO>& event : seasonalEvents)
        event->Validate();
}

void SeasonalEventManager::Created()
{
    MonoSingletonLazy::Created();
    // A second manager stops here, so only the instance is kept across scenes.
    if (Instance() != this)
        return;
    GetObject().SetParent(nullptr);
    engine::Scenes::Keep(GetObject());
}

void SeasonalEventManager::Started()
{
    if (auto* scenes = ScenesManagement::Instance())
        scenes->OnSceneLoadedAction.Add(this, [this](SceneNames) { TryToShowDecorations(); });
    TryToShowDecorations(); // in the first scene, which has loaded already
}

// The date

Date SeasonalEventManager::GetCurrentDate() const
{
    if (useTestDate) {
        // The fields can fill in testDate without passing SetTestDate, so it is parsed again here
        // and may still fail.
        if (const auto date = ParseDate(testDate))
            return *date;
        engine::LogError("Invalid test date: {}. Using today's date instead.", testDate);
    }
    return DeviceDate();
}

void SeasonalEventManager::SetTestDate(const std::string& date)
{
    // Both checks come before any change, so a refused date leaves the earlier test date and its
    // switch as they were.
    if (!HasDatePattern(date))
        return engine::LogError("Invalid format: '{}'. Use format YYYY-MM-DD.", date);
    if (!ParseDate(date))
        return engine::LogError("Invalid date: '{}'. This date does not exist in the calendar.", date);
    testDate = date;
    useTestDate = true;
    engine::LogInfo("Test date set to: {}", date);
}

void SeasonalEventManager::ResetToSystemDate()
{
    useTestDate = false;
    engine::LogInfo("Reset to system date.");
}

bool SeasonalEventManager::IsEventActive(SeasonalEvent type) const
{
    // Read once, so that all events are judged by the same day.
    const Date today = GetCurrentDate();
    return std::ranges::any_of(seasonalEvents, [&](const Ref<SeasonalEventSO>& event) {
        return event->EventType() == type && event->IsEventActive(today);
    });
}

SeasonalEventSO* SeasonalEventManager::GetCurrentEvent() const
{
    const Date today = GetCurrentDate();
    // When events overlap, the first in the list is the current one. Decorating does not depend on
    // this choice, as each set is tested by its own type.
    const auto found = std::ranges::find_if(seasonalEvents, [&](const auto& e) { return e->IsEventActive(today); });
    return found == seasonalEvents.end() ? nullptr : found->Get();
}

// Decorations

bool SeasonalEventManager::AreDecorationsEnabled()
{
    // The first query stores the default of enabled, so asking can write to the saved data.
    if (!SavedData::HasKey(DECORATIONS_ENABLED_SAVEDATA_KEY))
        EnableDecorations();
    return SavedData::GetInt(DECORATIONS_ENABLED_SAVEDATA_KEY, 1) == 1;
}

void SeasonalEventManager::EnableDecorations() { SavedData::SetInt(DECORATIONS_ENABLED_SAVEDATA_KEY, 1); }

void SeasonalEventManager::DisableDecorations() { SavedData::SetInt(DECORATIONS_ENABLED_SAVEDATA_KEY, 0); }

void SeasonalEventManager::ToggleDecorations() { AreDecorationsEnabled() ? DisableDecorations() : EnableDecorations(); }

bool SeasonalEventManager::AreAnyDecorationsAvailable()
{
    const auto* controller = SeasonalDecorationsController::Instance();
    return controller && controller->AreAnyDecorationsAvailable();
}

void SeasonalEventManager::TryToShowDecorations()
{
    if (!GetCurrentEvent())
        return engine::LogWarning("No active seasonal event found. Decorations will not be enabled.");
    // The setting is asked first, so its default is stored even in scenes that have no controller.
    if (auto* controller = SeasonalDecorationsController::Instance(); AreDecorationsEnabled() && controller)
        controller->TryToEnableCurrentEventDecorations();
}

} // namespace VidorudIvode
