#pragma once

#include "game/core/StickyEvent.h"

#include <chrono>

namespace VidorudIvode {

/// The time that gifts and the like go by, which the player cannot move by the device's clock.
class ServerTimeWrapper {
public:
    /// Before the first scene: from now on the server is asked until it answers.
    static void Init();

    static StickyEvent& OnServerTimeReady();
    static bool IsServerTimeReady();
    static std::chrono::sys_time<std::chrono::milliseconds> CurrentDateTime();
    /// The server has told it in this run; or the time remembered from an earlier one is not further than that
    /// from the device's clock.
    static bool IsCachedTimeReliable(int allowedMinutesDrift);
};

} // namespace VidorudIvode
