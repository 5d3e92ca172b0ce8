#pragma once

namespace Kivorra {

/// Counts the ads that a player has seen by certain minutes of play. Without ads there is nothing to count.
class AdsPerMinuteTracker {
public:
    static void Init() {}
    static void Update() {}
    static void OnApplicationQuit() {}
};

} // namespace Kivorra
