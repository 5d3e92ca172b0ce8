#pragma once

#include "app/GameOptions.h"

#include <memory>
#include <string>

namespace town {

class Fingers;
class Game;

/// The SDL window and main loop, windowed or full screen, paced by the display.
class Window {
public:
    /// If the window or its GL context cannot be created, Error() gives the reason.
    explicit Window(const GameOptions& options);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    const std::string& Error() const { return error; }
    engine::Vec2 Size() const; // in pixels

    /// Runs the main loop until the window is closed or the game quits.
    void Play(Game& game);

private:
    struct Handles;
    bool TakeEvents(Game& game);
    void ShowIcon();
    void ToggleFullScreen();
    void WaitForDisplay(double secondsSoFar) const;

    std::unique_ptr<Handles> handles;
    std::unique_ptr<Fingers> fingers;
    std::string error;
};

} // namespace town
