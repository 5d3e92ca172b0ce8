#pragma once

#include "game/core/StickyEvent.h"

#include <chrono>

namespace VidorudIvode {

/// Server time for gifts and similar features, which players cannot cheat by changing the device's clock.
class ServerTimeWrapper {
public:
    /// Call before the first scene. Retries the server, with back-off, until it responds.
    static void Init();

    /// Raised by every answer of the server: a resumed game asks again, and may find that days have passed.
    static StickyEvent& OnServerTimeReady();
    static bool IsServerTimeReady();
    static std::chrono::sys_time<std::chrono::milliseconds> CurrentDateTime();
    /// True if the server has responded in this run, or if the cached time is within `allowedMinutesDrift` of the
    /// device's clock.
    static bool IsCachedTimeReliable(int allowedMinutesDrift);
};

} // namespace VidorudIvode
