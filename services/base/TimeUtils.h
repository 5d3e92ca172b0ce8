#pragma once

namespace Kivorra::Utils {

/// How long the frame took for a player, never 0.
class TimeUtils {
public:
    /// At most the engine's longest frame.
    static float CappedUnscaledDeltaTime();
    /// At most what the remote configuration allows.
    static float UnscaledDeltaTime();
};

} // namespace Kivorra::Utils
