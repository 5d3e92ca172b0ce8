#pragma once

union SDL_Event;

namespace town {

/// Forwards keyboard and wheel events to DevGui; the game itself does not use them.
void TakeKeys(const SDL_Event& event);

} // namespace town
