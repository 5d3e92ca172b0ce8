#include "services/devtools/SDKDebug.h"

#include "engine/core/PerRun.h"
#include "engine/time/Time.h"
#include "services/base/SavedData.h"

#include <utility>

namespace Kivorra {

namespace {

struct State {
    std::vector<SDKDebug::ServiceName> activatedDebugServices;
    std::deque<SDKLog> logQueue;
};
engine::PerRun<State> state;

std::string TestModeKey(SDKDebug::ServiceName service)
{
    return fmt::format("SDKDebugging_{}_enabled", engine::NameOf(service));
}

} // namespace

void SDKDebug::InitDebugService(ServiceName service) { state->activatedDebugServices.push_back(service); }

const std::vector<SDKDebug::ServiceName>& SDKDebug::ActivatedDebugServices() { return state->activatedDebugServices; }

bool SDKDebug::IsServiceInTestMode(ServiceName service) { return SavedData::GetInt(TestModeKey(service)) == 1; }
void SDKDebug::SetServiceTestMode(ServiceName service, bool on) { SavedData::SetInt(TestModeKey(service), on); }

void SDKDebug::Log(ServiceName service, std::string message)
{
    if (state->logQueue.size() == kMostWaitingLogs)
        state->logQueue.pop_front();
    state->logQueue.push_back({service, std::move(message), engine::Time::Utc()});
}

std::deque<SDKLog> SDKDebug::TakeLogs() { return std::exchange(state->logQueue, {}); }

} // namespace Kivorra
