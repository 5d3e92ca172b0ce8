/*
 * Turns SDL touches and the left mouse button into numbered presses, moves and releases for
 * Touches. Take scales positions to Screen::Size(), with y pointing up. Down gives a device the
 * lowest empty slot, whose index is its number until Up empties it or Forget clears them all. The
 * mouse takes the same path under its own id, so it can be down alongside touches. Moves and
 * releases of a device that is not down are dropped, such as mouse moves with no button held.
 */
#include "app/Fingers.h"

#include "engine/input/Touches.h"
#include "engine/render/Screen.h"

#include <SDL2/SDL.h>

#include <algorithm>

using namespace engine;

namespace town {

namespace {

constexpr int64_t kMouse = -1; // SDL's finger ids are not negative

/// SDL touch coordinates are normalised, with y pointing down.
Vec2 TouchPoint(const SDL_TouchFingerEvent& touch) { return Vec2{touch.x, 1 - touch.y} * Screen::Size(); }

} // namespace

Vec2 Fingers::MousePoint(int x, int y) const
{
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(window, &width, &height); // differs from pixels on high-DPI displays
    // In a 1280 x 720 window, the point 320, 180 becomes 0.25 and 0.75 of the screen size.
    return Vec2{float(x) / float(width), 1 - float(y) / float(height)} * Screen::Size();
}

std::optional<int> Fingers::Find(int64_t device) const
{
    const auto found = std::ranges::find(down, std::optional(device));
    return found == down.end() ? std::nullopt : std::optional(static_cast<int>(found - down.begin()));
}

void Fingers::Down(int64_t device, Vec2 at)
{
    auto number = Find(device); // already known if SDL lost the release
    if (!number) {
        // With numbers 0 and 2 down, the next finger becomes 1; the vector grows only when no slot
        // is empty.
        auto free = std::ranges::find(down, std::optional<int64_t>());
        if (free == down.end())
            free = down.insert(free, std::nullopt);
        *free = device;
        number = static_cast<int>(free - down.begin());
    }
    Touches::Down(*number, at);
}

void Fingers::Up(int64_t device, Vec2 at)
{
    if (const auto number = Find(device)) {
        // Emptied, not erased: erasing would renumber the fingers behind it while they are down.
        down[static_cast<size_t>(*number)].reset();
        Touches::Up(*number, at);
    }
}

void Fingers::Take(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_FINGERDOWN:
        return Down(event.tfinger.fingerId, TouchPoint(event.tfinger));
    case SDL_FINGERUP:
        return Up(event.tfinger.fingerId, TouchPoint(event.tfinger));
    case SDL_FINGERMOTION:
        if (const auto number = Find(event.tfinger.fingerId))
            Touches::Move(*number, TouchPoint(event.tfinger));
        return;
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
            Down(kMouse, MousePoint(event.button.x, event.button.y));
        return;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
            Up(kMouse, MousePoint(event.button.x, event.button.y));
        return;
    case SDL_MOUSEMOTION:
        if (const auto number = Find(kMouse))
            Touches::Move(*number, MousePoint(event.motion.x, event.motion.y));
        return;
    default:
        return;
    }
}

} // namespace town
