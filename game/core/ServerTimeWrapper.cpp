/*
 * Turns the results of server time requests into a sticky ready event and retries failed requests
 * after growing pauses. Init hooks up RequestFinished, which raises the event on success and
 * starts AskAgain on failure. AskAgain sleeps and then refreshes, which leads back to
 * RequestFinished.
 */
#include "game/core/ServerTimeWrapper.h"

#include "engine/core/PerRun.h"
#include "engine/time/Routine.h"
#include "engine/time/Time.h"
#include "services/servertime/ServerTime.h"

#include <algorithm>
#include <cstdlib>

using namespace Kivorra::ServerTimePackage;

namespace VidorudIvode {

namespace {

constexpr float kFirstPause = 1, kLongestPause = 60; // seconds between retries

struct WrapperState {
    StickyEvent onServerTimeReady;
    float pause = kFirstPause;
    // True while AskAgain sleeps, so that further failures in that time do not start a second
    // retry.
    bool isWaiting = false;
};
engine::PerRun<WrapperState> wrapperState;

engine::Routine AskAgain()
{
    wrapperState->isWaiting = true;
    co_await engine::RealSeconds(wrapperState->pause);
    // Cleared before the refresh, so that a failure of this request can start the next retry.
    wrapperState->isWaiting = false;
    // Successive pauses are 1, 2, 4, 8, 16, 32 and then 60 seconds, as 64 is capped.
    wrapperState->pause = std::min(wrapperState->pause * 2, kLongestPause);
    ServerTime::RefreshFromServer();
}

void RequestFinished(bool success)
{
    if (!success && !wrapperState->isWaiting)
        engine::StartRoutine(AskAgain());
    if (success)
        wrapperState->onServerTimeReady.Invoke();
}

} // namespace

void ServerTimeWrapper::Init()
{
    // Covers an answer that came before the handler was added.
    if (IsServerTimeReady())
        wrapperState->onServerTimeReady.Invoke();
    ServerTime::OnRequestFinished().Add(&RequestFinished);
}

StickyEvent& ServerTimeWrapper::OnServerTimeReady() { return wrapperState->onServerTimeReady; }

bool ServerTimeWrapper::IsServerTimeReady() { return ServerTime::GetTimeSource() == TimeSource::Server; }

std::chrono::sys_time<std::chrono::milliseconds> ServerTimeWrapper::CurrentDateTime()
{
    return std::chrono::sys_time(std::chrono::milliseconds(ServerTime::CurrentTimestamp()));
}

bool ServerTimeWrapper::IsCachedTimeReliable(int allowedMinutesDrift)
{
    if (ServerTime::GetTimeSource() != TimeSource::Cached)
        return IsServerTimeReady();
    // With 5 minutes allowed, a difference of up to 300,000 ms either way passes. The 64-bit
    // factor keeps a large allowance from overflowing int.
    return std::abs(ServerTime::CurrentTimestamp() - engine::Time::Utc()) <= allowedMinutesDrift * int64_t(60'000);
}

} // namespace VidorudIvode
