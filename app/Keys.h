#pragma once

union SDL_Event;

namespace town {

/// Passes the keyboard and the wheel on to the tools of developers, which alone care for them.
void TakeKeys(const SDL_Event& event);

} // namespace town
