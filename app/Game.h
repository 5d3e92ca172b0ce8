#pragma once

#include "app/GameOptions.h"
#include "engine/core/PerRun.h"

namespace town {

/// Makes all threads use one heap. With heaps of their own, the few that decode photos would keep what they once
/// needed. Has no effect once the graphics driver has started its threads.
void ShareHeap();

/// One run of the game, from its start to quit. Tests make several, one after another.
class Game {
public:
    explicit Game(const GameOptions& options);
    ~Game();

    void Step(double realSeconds);

    // App lifecycle notifications.
    // Pausing removes the focus first; resuming restores it afterwards.
    void SetFocus(bool on);
    void SetPaused(bool on);
    bool IsPaused() const { return isPaused; }
    /// Pauses first, as a phone would, because the game saves on pause.
    void Quit();
    bool HasQuit() const { return hasQuit; }

private:
    static void OpenContent();
    static void FinishWriting();

    engine::Run run;
    bool hasFocus = true;
    bool isPaused = false;
    bool isRepeatable;
    bool hasQuit = false;
};

} // namespace town
