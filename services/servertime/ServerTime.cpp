#include "services/servertime/ServerTime.h"

#include "engine/core/PerRun.h"
#include "engine/platform/Web.h"
#include "engine/time/Routine.h"
#include "engine/time/Time.h"
#include "services/base/KivoLogger.h"
#include "services/base/MathUtils.h"
#include "services/base/SavedData.h"
#include "services/base/ServiceSettings.h"
#include "services/servertime/RequestParse.h"

#include <string>

using engine::Time;

namespace Kivorra::ServerTimePackage {

namespace {

constexpr const char* kBootKey = "kivo_server_time_boot_timestamp"; // server time at the device's boot

struct State {
    int64_t bootAtStart = Time::SinceBoot(); // frame time would miss the device's sleep
    TimeSource source = TimeSource::None;
    int64_t start = 0;
    std::optional<int64_t> debugStart;
    engine::Event<bool> onRequestFinished;
};
engine::PerRun<State> state;

void Adopt(const std::optional<Response>& response)
{
    if (!response || response->ts <= 0) {
        if (!engine::Web::IsOffline()) // expected when offline
            Logging::KivoLogger::LogWarning("Could not use server time");
        state->onRequestFinished(false);
        return;
    }
    state->source = TimeSource::Server;
    state->start = response->ts - ServerTime::RealtimeSinceStartup();
    SavedData::SetString(kBootKey, std::to_string(ServerTime::CurrentTimestamp() - Time::SinceBoot()));
    state->onRequestFinished(true);
}

void OnAnswer(const engine::WebAnswer& answer)
{
    Adopt(answer.outcome == engine::WebOutcome::Success ? RequestParse::ParseFromRequest(answer) : std::nullopt);
}

/// Replaces the time server: responds in the next frame and, like a server, fails when offline.
engine::Routine AskDeviceClock()
{
    co_await engine::NextFrame();
    Adopt(engine::Web::IsOffline() ? std::nullopt : std::optional(Response{Time::Utc()}));
}

void Ask()
{
    const std::string& address = ServiceSettings::Get().serverTime;
    if (address == ServiceSettings::kDeviceClock)
        engine::StartRoutine(AskDeviceClock());
    else if (!address.empty())
        engine::Web::Send({.url = address}, OnAnswer);
}

} // namespace

void ServerTime::Init()
{
    const auto boot =
        SavedData::HasKey(kBootKey) ? MathUtils::ParseWhole(SavedData::GetString(kBootKey)) : std::nullopt;
    if (boot) {
        state->start = *boot + Time::SinceBoot();
        state->source = TimeSource::Cached;
    } else {
        state->start = Time::Utc() - RealtimeSinceStartup();
    }
    Ask();
}

int64_t ServerTime::CurrentTimestamp() { return StartupTimestamp() + RealtimeSinceStartup(); }
int64_t ServerTime::StartupTimestamp() { return state->debugStart.value_or(state->start); }
int64_t ServerTime::RealtimeSinceStartup() { return Time::SinceBoot() - state->bootAtStart; }

TimeSource ServerTime::GetTimeSource() { return state->source; }
engine::Event<bool>& ServerTime::OnRequestFinished() { return state->onRequestFinished; }

void ServerTime::RefreshFromServer(bool force)
{
    if (force || state->source != TimeSource::Server)
        Ask();
}

void ServerTime::SetDebugStartTimestamp(std::optional<int64_t> timestamp) { state->debugStart = timestamp; }
std::optional<int64_t> ServerTime::DebugStartTimestamp() { return state->debugStart; }

} // namespace Kivorra::ServerTimePackage
