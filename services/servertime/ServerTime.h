#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Enum.h"

#include <cstdint>
#include <optional>

namespace Kivorra::ServerTimePackage {

/// Where the present time comes from: the device's clock, an answer of the server in this launch,
/// or one of an earlier launch since the device was switched on.
ENGINE_ENUM(TimeSource, None = 0, Server = 1, Cached = 2)

/// A time that the player cannot move by changing the device's clock, in milliseconds since 1970.
class ServerTime {
public:
    /// Takes the cached time up and asks the server. Once, before the first scene.
    static void Init();

    static int64_t CurrentTimestamp();
    static int64_t StartupTimestamp();     // when the app started
    static int64_t RealtimeSinceStartup(); // milliseconds

    static TimeSource GetTimeSource();
    /// True when a request gave a usable time.
    static engine::Event<bool>& OnRequestFinished();
    /// Asks again, if the server has not answered yet or `force` is set.
    static void RefreshFromServer(bool force = false);

    /// For developers: as if the app had started then.
    static void SetDebugStartTimestamp(std::optional<int64_t> timestamp);
    static std::optional<int64_t> DebugStartTimestamp();
};

} // namespace Kivorra::ServerTimePackage
