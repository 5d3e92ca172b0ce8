/*
 * Decides whether an event is due, then logs it and passes it to RuvuDiver. The once, interval and
 * limited methods read a count from SavedData, call Send if the event is due, and store the new
 * count afterwards. Send is their common path: it drops disabled stats, raises OnEventSend, tracks
 * the event and counts it for the session. The session count and the listeners live in the per-run
 * state, apart from the stored counts.
 */
#include "game/analytics/RuvuDiverWrapper.h"

#include "engine/core/PerRun.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "services/analytics/RuvuDiver.h"
#include "services/base/SavedData.h"

#include <algorithm>
#include <tuple>

using Kivorra::SavedData;
using VidorudIvode::Log;

namespace RuvuDiverAnalytics {

namespace {

// Matched against the whole stat name, without suffixes such as "_once" or "_5_times".
constexpr std::string_view DISABLED_EVENTS[] = {
    "printed_photo_in_security_room",
    "turned_on_alarm_in_security_room",
    "placed_photo_on_security_room_board",
    "opened_drawer_in_security_room",
    "used_photo_booth",
    "placed_photo_to_photo_booth_stand",
    "cooked_bun",
    "created_raw_bun_with_animation",
    "created_raw_bun_with_rolling_pin",
    "decorated_bun_with_fruits",
    "decorated_bun_with_cream",
    "drained_toilet_water",
    "filled_coffee_machine",
    "made_black_coffee",
    "made_latte",
    "used_toilet_as_trash_bin",
    "removed_trash_from_toilet_by_clicking",
    "removed_trash_from_toilet_by_flushing",
    "created_normal_cocktail",
    "created_special_cocktail",
    "created_bad_cocktail",
    "placed_character_to_hair_wash_chair",
    "placed_character_to_hair_robot_chair",
    "placed_character_to_beard_robot_chair",
    "placed_character_to_car_chair",
    "used_perfume_on_character",
    "changed_lips_color",
    "changed_eyebrows_color",
    "changed_eye_lashes_color",
    "changed_blush_color",
    "changed_eye_shadows_color",
    "used_makeup_wipes",
    "placed_items_on_checkout_counter",
    "used_trash_bin",
    "removed_trash_from_trash_bin_by_clicking",
    "music_turned_off",
    "placed_items",
    "changed_packing_paper",
    "arts_class_put_on_any_clothing",
};

// A threshold for one extra notice, not a cap: events are still sent beyond it.
constexpr int kMostSessionEvents = 450;
constexpr engine::Color kSent = VidorudIvode::Colors::lightGreen;
constexpr engine::Color kSkipped{1, 0, 0, 1};
constexpr engine::Color kDisabled{0.5f, 0.5f, 0.5f, 1};

struct State {
    engine::Event<const std::string&> onEventSend;
    int sessionEventsCounter = 0; // since app start
    bool sessionEventsHitMaximum = false;
};
engine::PerRun<State> state;

int PlayTime() { return static_cast<int>(SavedData::TotalPlayTime()); }

// Puts the color in front of each value, so values a and b are passed on as color, a, color, b.
// Callers number their placeholders by value alone. The tuple holds references, which stay valid
// because the call ends before the arguments do.
template <class... Values>
void LogColored(engine::Color color, std::string_view format, const Values&... values)
{
    const auto print = [&](const auto&... parts) {
        Log::MessageFormat(VidorudIvode::LogArea::RuvuDiverEvents, format, parts...);
    };
    std::apply(print, std::tuple_cat(std::tie(color, values)...));
}

/// `what` starts the log line and has one placeholder for each of `more`.
template <class... More>
void LogSkipped(const std::string& what, const EventInfo& info, const std::string& stat, const More&... more)
{
    // Avoids building the text when nobody watches this log area.
    if (!Log::IsWatched(VidorudIvode::LogArea::RuvuDiverEvents))
        return;
    // The values in `more` take the first placeholders, so the event info starts after them. With
    // one extra value the result reads "{1} event in {2} category" and so on, while the "{0}"
    // inside `what` passes through untouched because it is an argument here, not part of the
    // format.
    constexpr size_t first = sizeof...(more);
    LogColored(kSkipped,
               fmt::format("{} Event info: {{{}}} event in {{{}}} category, {{{}}} sub category with a stat {{{}}} "
                           "value of {{{}}}.",
                           what, first, first + 1, first + 2, first + 3, first + 4),
               more..., info.eventName.ToString(), info.category.ToString(), info.subCategory.ToString(), stat,
               info.value);
}

bool IsEventDisabled(const std::string& stat)
{
    if (std::ranges::find(DISABLED_EVENTS, stat) == std::end(DISABLED_EVENTS))
        return false;
    RuvuDiverWrapper::LogDisabledEvent(stat);
    return true;
}

// The stat is passed separately because it may carry a suffix that info.statName lacks.
void Track(const EventInfo& info, const std::string& stat, engine::Color color)
{
    // Resolved once, so that the log and the tracked event name the same area and scene.
    const std::string eventName = info.eventName.ToString(), category = info.category.ToString(),
                      subCategory = info.subCategory.ToString();
    LogColored(color, "Sending {0} event in {1} category, {2} sub category with a stat {3} value of {4}.", eventName,
               category, subCategory, stat, info.value);
    RuvuDiver::TrackEvent(eventName, category, subCategory, stat, info.value);
}

void CheckEventCounter()
{
    // The 451st event triggers the notice, once per run.
    if (++state->sessionEventsCounter <= kMostSessionEvents || state->sessionEventsHitMaximum)
        return;
    state->sessionEventsHitMaximum = true;
    const std::string stat = "max_events_per_session_reached";
    // Goes straight to Track: through Send it would be counted itself and announced to the
    // listeners.
    Track({EventNames::EventName("Others"), Categories::Category("Misc"), SubCategories::SubCategory("Events"), stat,
           PlayTime()},
          stat, kSkipped);
}

void Send(const EventInfo& info, const std::string& stat)
{
    if (IsEventDisabled(stat))
        return;
    state->onEventSend(stat);
    Track(info, stat, kSent);
    CheckEventCounter();
}

/// Sends once per key; the key is also the label.
void SendFirst(const PlayTimeEventInfo& info, const std::string& key)
{
    // Checked on the bare name, since Send sees the key, which may end in "_once" and then would
    // not match the list.
    if (IsEventDisabled(info.statName))
        return;
    if (SavedData::GetInt(key) != 0)
        return LogSkipped("One Time Event already was sent.", info, key);
    Send(info, key);
    SavedData::SetInt(key, 1);
}

std::string GetOnceEventStatName(const std::string& stat) { return stat + "_once"; }

} // namespace

PlayTimeEventInfo::PlayTimeEventInfo(EventNames::EventName eventName, Categories::Category category,
                                     SubCategories::SubCategory subCategory, std::string statName)
    : EventInfo{std::move(eventName), std::move(category), std::move(subCategory), std::move(statName), PlayTime()}
{
}

void RuvuDiverWrapper::SendCustomEvent(const EventInfo& info) { Send(info, info.statName); }

// Stored under its own "_once" key, so it does not mix with the other methods, which count under
// the bare stat name. Those share one count if the same stat is sent through several of them.
void RuvuDiverWrapper::SendOnceEvent(const PlayTimeEventInfo& info)
{
    SendFirst(info, GetOnceEventStatName(info.statName));
}

void RuvuDiverWrapper::SendOneTimeEvent(const PlayTimeEventInfo& info) { SendFirst(info, info.statName); }

void RuvuDiverWrapper::SendIntervalEvent(const PlayTimeEventInfo& info, int interval, int maxInterval)
{
    if (IsEventDisabled(info.statName))
        return;
    // With interval 5 and maxInterval 100, uses 1, 5, 10 and so on to 100 are sent. Use 3 is
    // skipped with 5 - 3 % 5 = 2 actions left. Use 101 returns before the store, so the count
    // stays at 100. The interval must not be 0, as it is a divisor.
    const int use = SavedData::GetInt(info.statName) + 1;
    const std::string stat = info.statName + (use == 1 ? "_1_time" : fmt::format("_{}_times", use));
    if (use > maxInterval)
        return LogSkipped("Interval Event reached max limit.", info, stat);
    if (use == 1 || use % interval == 0)
        Send(info, stat);
    else
        LogSkipped("Interval Event was not sent. Actions amount till send: {0}.", info, stat,
                   interval - use % interval);
    // Skipped uses are stored too, otherwise the count would never reach the next interval.
    SavedData::SetInt(info.statName, use);
}

void RuvuDiverWrapper::SendLimitedEvent(const PlayTimeEventInfo& info, int maxSendAmount)
{
    if (IsEventDisabled(info.statName))
        return;
    const int sent = SavedData::GetInt(info.statName);
    if (sent >= maxSendAmount)
        return LogSkipped("Limited Event reached max limit of {0}.", info, info.statName, maxSendAmount);
    Send(info, info.statName);
    // Only sent events raise this count; refused attempts leave it alone.
    SavedData::SetInt(info.statName, sent + 1);
}

// Expects the bare name and answers for SendOnceEvent only, because SendOneTimeEvent stores
// without the suffix.
bool RuvuDiverWrapper::WasOnceEventSent(const std::string& statName)
{
    return SavedData::GetInt(GetOnceEventStatName(statName)) != 0;
}

void RuvuDiverWrapper::LogDisabledEvent(std::string_view eventStat)
{
    LogColored(kDisabled, "Tried sending event stat: {0}. This event is added to disabled events list.", eventStat);
}

engine::Event<const std::string&>& RuvuDiverWrapper::OnEventSend() { return state->onEventSend; }

} // namespace RuvuDiverAnalytics
