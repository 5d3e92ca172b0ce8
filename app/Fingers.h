#pragma once

#include "engine/core/Vec.h"

#include <cstdint>
#include <optional>
#include <vector>

union SDL_Event;
struct SDL_Window;

namespace town {

/// Maps SDL touches and the mouse to finger numbers, counted from 0.
class Fingers {
public:
    explicit Fingers(SDL_Window* window) : window(window) {}
    void Take(const SDL_Event& event);
    /// Call on focus loss, when release events may never arrive.
    void Forget() { down.clear(); }

private:
    void Down(int64_t device, engine::Vec2 at);
    void Up(int64_t device, engine::Vec2 at);
    /// The finger number, or empty if that finger is not down.
    std::optional<int> Find(int64_t device) const;
    engine::Vec2 MousePoint(int x, int y) const;

    SDL_Window* window;
    std::vector<std::optional<int64_t>> down; // SDL finger id by finger number
};

} // namespace town
