#pragma once

#include "app/GameOptions.h"

#include <memory>
#include <string>

namespace town {

class Fingers;
class Game;

/// The game as a player sees it: in a window or on the full screen, at the speed of the display.
class Window {
public:
    /// Without a display or its graphics there is no window, and Error() tells why.
    explicit Window(const GameOptions& options);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    const std::string& Error() const { return error; }
    engine::Vec2 Size() const; // in pixels

    /// Until the player closes it.
    void Play(Game& game);

private:
    struct Handles;
    bool TakeEvents(Game& game);
    void ToggleFullScreen();
    void WaitForDisplay(double secondsSoFar) const;

    std::unique_ptr<Handles> handles;
    std::unique_ptr<Fingers> fingers;
    std::string error;
};

} // namespace town
