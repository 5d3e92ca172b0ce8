#pragma once

namespace Kivorra {

/// Lists services in the developer console, which there is not.
class SDKDebug {
public:
    enum class ServiceName { StatsTracker = 6 };
    static void InitDebugService(ServiceName) {}
};

} // namespace Kivorra
