#pragma once

namespace Kivorra {

/// Reports how many ads a new player has seen after 30, 60, 120 and 300 minutes of play, counted over all runs. Only
/// players who have been tracked since their first run are included.
class AdsPerMinuteTracker {
public:
    static void Init();
    static void Update();
    /// Stores the counts. Also called on pause.
    static void OnApplicationQuit();
    /// Counts on from the stored record, for when the store has been cleared or replaced.
    static void Reload();
    static bool IsEnabled();
};

} // namespace Kivorra
