/*
 * Measures stretches of real time in seconds, logs each one and adds it to a running sum.
 */
#include "game/core/ElapsedTime.h"

#include "engine/core/PerRun.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"

#include <chrono>

namespace VidorudIvode {

namespace {

struct ElapsedState {
    double startTime = 0;
    double elapsedSum = 0;
};
engine::PerRun<ElapsedState> elapsedState;

const auto launch = std::chrono::steady_clock::now();

double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now() - launch).count(); }

} // namespace

void ElapsedTime::StartTime() { elapsedState->startTime = Now(); }

// The start time is kept, so a second call measures from the same start: started at 1 and ended at
// 3 and 4, the sum grows by 2 + 3 = 5.
void ElapsedTime::EndTime()
{
    const double now = Now(), elapsed = now - elapsedState->startTime;
    elapsedState->elapsedSum += elapsed;
    Log::MessageFormat("Elapsed: {0:.6f} | (start: {1:.6f} | end {2:.6f} | sum: {3:.6f})", elapsed, Colors::lightOrange,
                       elapsedState->startTime, now, elapsedState->elapsedSum, Colors::lightOrange);
}

void ElapsedTime::Reset() { *elapsedState = {}; }

} // namespace VidorudIvode
