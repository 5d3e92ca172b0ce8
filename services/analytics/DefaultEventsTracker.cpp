/*
 * Counts the play time and clicks of the current run and decides from them, frame by frame, when
 * session start and pings are due. Started tracks app open and, if still due, first open; the
 * thresholds come from ReadRules, called directly or once the client is initialized. Until then
 * Update keeps counting, but neither check can pass. Ping spacing follows the saved total play
 * time, so it carries over from one run to the next.
 */
#include "services/analytics/DefaultEventsTracker.h"

#include "engine/input/Touches.h"
#include "engine/scene/Scenes.h"
#include "services/analytics/DefaultEvents.h"
#include "services/analytics/client/RuvuDiverWrapper.h"
#include "services/base/SavedData.h"
#include "services/base/TextUtils.h"
#include "services/base/TimeUtils.h"

namespace Kivorra::RuvuDiverPackage {

namespace {

constexpr const char* kFirstOpenKey = "ruvudiver_first_open_event_sent";
constexpr const char* kLastPingKey = "ruvudiver_ping_last_timestamp";

// The numbers are written to the saved data, so they must stay as they are; Disabled is also what
// a missing key reads as.
enum FirstOpenEventStatus { Disabled = 0, MarkedToSend = 1, EventSent = 2 };

/// At every launch, until the server has accepted it once.
void TrackFirstOpen()
{
    if (SavedData::FirstRun())
        SavedData::SetInt(kFirstOpenKey, MarkedToSend);
    if (SavedData::GetInt(kFirstOpenKey, Disabled) != MarkedToSend)
        return;
    DefaultEvents::TrackFirstOpen([](SendResult result) {
        if (result == SendResult::Success)
            SavedData::SetInt(kFirstOpenKey, EventSent);
    });
}

} // namespace

void DefaultEventsTracker::Init()
{
    engine::Object& object = engine::NewObject("[RUVUDIVER DEFAULT EVENTS]");
    engine::Scenes::Keep(object);
    object.Add<DefaultEventsTracker>();
}

void DefaultEventsTracker::Started()
{
    TrackFirstOpen();
    DefaultEvents::TrackAppOpen();
    // Without the saved time, a run that resumes at a total of 540 could repeat a 60-second ping
    // already sent at 540.
    lastEventTime = SavedData::GetDouble(kLastPingKey);
    if (RuvuDiverWrapper::IsInitialized())
        ReadRules();
    else
        RuvuDiverWrapper::OnInitialized().Add(this, &DefaultEventsTracker::ReadRules);
}

void DefaultEventsTracker::ReadRules()
{
    if (const EventConfig* rule = RuvuDiverWrapper::GetConfigForEvent("session_start"))
        sessionRule = {rule->GetInt("minClicks", 3), rule->GetFloat("minSessionLength", 5)};
    const EventConfig* ping = RuvuDiverWrapper::GetConfigForEvent("ping");
    if (!ping)
        return;
    for (const auto& [range, value] : ping->pr) { // "0-600": "60"
        const auto bounds = TextUtils::Split(range, '-');
        const auto lower = TextUtils::ParseInt(bounds[0]);
        const auto upper = bounds.size() > 1 ? TextUtils::ParseInt(bounds[1]) : std::nullopt;
        if (const auto interval = TextUtils::ParseInt(value); lower && upper && interval)
            pingRanges.push_back({*lower, *upper, *interval});
    }
}

void DefaultEventsTracker::Update()
{
    timer += Utils::TimeUtils::CappedUnscaledDeltaTime();
    if (!sessionStartTracked)
        CheckSessionStart();
    CheckPing();
}

void DefaultEventsTracker::Paused(bool paused)
{
    // The timer is not reset here, so each pause reports the whole run so far, not the time since
    // the last pause.
    if (paused)
        DefaultEvents::TrackGameplayTime(timer);
}

void DefaultEventsTracker::CheckSessionStart()
{
    if (engine::Touches::PrimaryPress())
        ++clickCount;
    if (sessionRule && clickCount >= sessionRule->minClicks && timer >= sessionRule->minSessionLength) {
        sessionStartTracked = true;
        DefaultEvents::TrackSessionStart();
    }
}

void DefaultEventsTracker::CheckPing()
{
    const double total = SavedData::TotalPlayTime();
    const int interval = PingInterval(total);
    // With an interval of 60 and the last ping at 60.5, a total of 120.3 is too early, 120.6
    // passes, and 125 fails because 125 % 60 is 5.
    if (interval < 1 || lastEventTime + interval >= total || static_cast<int64_t>(total) % interval != 0)
        return;
    lastEventTime = total;
    SavedData::SetDouble(kLastPingKey, total);
    DefaultEvents::TrackPingEvent(timer);
}

int DefaultEventsTracker::PingInterval(double totalPlayTime) const
{
    // Ranges are tested one interval back: 0-600 with interval 60 applies to totals above 60 and
    // below 660. The first match wins.
    for (const auto& [lower, upper, interval] : pingRanges)
        if (lower < totalPlayTime - interval && totalPlayTime - interval < upper)
            return interval;
    return -1;
}

} // namespace Kivorra::RuvuDiverPackage
