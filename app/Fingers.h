#pragma once

#include "engine/core/Vec.h"

#include <cstdint>
#include <optional>
#include <vector>

union SDL_Event;
struct SDL_Window;

namespace town {

/// Numbers the fingers on the screen for the game, from 0 up. The mouse is one of them.
class Fingers {
public:
    explicit Fingers(SDL_Window* window) : window(window) {}
    void Take(const SDL_Event& event);
    /// The window has lost them: their release may never come.
    void Forget() { down.clear(); }

private:
    void Down(int64_t device, engine::Vec2 at);
    void Up(int64_t device, engine::Vec2 at);
    /// Its number, or none when it is not down.
    std::optional<int> Find(int64_t device) const;
    engine::Vec2 MousePoint(int x, int y) const;

    SDL_Window* window;
    std::vector<std::optional<int64_t>> down; // by number, the device's own names
};

} // namespace town
