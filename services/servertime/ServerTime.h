#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Enum.h"

#include <cstdint>
#include <optional>

namespace Kivorra::ServerTimePackage {

/// Source of the current time: the device's clock (None), a server response in this launch, or a cached response from
/// an earlier launch.
ENGINE_ENUM(TimeSource, None = 0, Server = 1, Cached = 2)

/// A time that the player cannot move by changing the device's clock, in milliseconds since 1970.
class ServerTime {
public:
    /// Loads the cached time and queries the server. Call once, before the first scene.
    static void Init();

    static int64_t CurrentTimestamp();
    static int64_t StartupTimestamp();     // when the app started
    static int64_t RealtimeSinceStartup(); // milliseconds

    static TimeSource GetTimeSource();
    /// The argument is true if the request gave a usable time.
    static engine::Event<bool>& OnRequestFinished();
    /// Asks again, if the server has not answered yet or `force` is set.
    static void RefreshFromServer(bool force = false);

    /// Debug override of StartupTimestamp.
    static void SetDebugStartTimestamp(std::optional<int64_t> timestamp);
    static std::optional<int64_t> DebugStartTimestamp();
};

} // namespace Kivorra::ServerTimePackage
