#pragma once

#include "engine/reflection/Enum.h"

#include <fmt/core.h>

#include <cstdint>
#include <deque>
#include <string>
#include <vector>

namespace Kivorra {

struct SDKLog;

/// Test modes and developer messages of the service layer's packages. The console's two "SDK Debugging" tabs show them.
class SDKDebug {
public:
    /// The gaps belong to packages that this app does not contain.
    ENGINE_NESTED_ENUM(ServiceName, KivoAds = 0, StatsTracker = 6, KivoTools = 9, DeepLinking = 13, RuvuDiver = 19)

    static constexpr size_t kMostWaitingLogs = 2000;

    /// Gives the service a switch in the console.
    static void InitDebugService(ServiceName service);
    static const std::vector<ServiceName>& ActivatedDebugServices();

    /// Stored; most packages read it only when they start.
    static bool IsServiceInTestMode(ServiceName service);
    static void SetServiceTestMode(ServiceName service, bool on);

    static void Log(ServiceName service, std::string message);
    template <class... Args>
    static void LogFormattedString(ServiceName service, fmt::format_string<Args...> format, Args&&... args)
    {
        Log(service, fmt::format(format, std::forward<Args>(args)...));
    }
    /// The newest messages since the last call, oldest first.
    static std::deque<SDKLog> TakeLogs();
};

struct SDKLog {
    SDKDebug::ServiceName serviceName;
    std::string message;
    int64_t date; // UTC milliseconds
};

} // namespace Kivorra
