#include "services/devtools/SDKDebug.h"

#include "engine/core/PerRun.h"
#include "engine/time/Time.h"
#include "services/base/SavedData.h"

#include <utility>

namespace Kivorra {

namespace {

struct DebugState {
    std::vector<SDKDebug::ServiceName> activatedDebugServices;
    std::deque<SDKLog> logQueue;
};
engine::PerRun<DebugState> debugState;

std::string TestModeKey(SDKDebug::ServiceName service)
{
    return fmt::format("SDKDebugging_{}_enabled", engine::NameOf(service));
}

} // namespace

void SDKDebug::InitDebugService(ServiceName service) { debugState->activatedDebugServices.push_back(service); }

const std::vector<SDKDebug::ServiceName>& SDKDebug::ActivatedDebugServices()
{
    return debugState->activatedDebugServices;
}

bool SDKDebug::IsServiceInTestMode(ServiceName service) { return SavedData::GetInt(TestModeKey(service)) == 1; }
void SDKDebug::SetServiceTestMode(ServiceName service, bool on) { SavedData::SetInt(TestModeKey(service), on); }

void SDKDebug::Log(ServiceName service, std::string message)
{
    if (debugState->logQueue.size() == kMostWaitingLogs)
        debugState->logQueue.pop_front();
    debugState->logQueue.push_back({service, std::move(message), engine::Time::Utc()});
}

std::deque<SDKLog> SDKDebug::TakeLogs() { return std::exchange(debugState->logQueue, {}); }

} // namespace Kivorra
