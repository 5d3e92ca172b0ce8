/*
 * Passes typed text, wheel turns and editing keys to DevGui. Characters arrive as SDL_TEXTINPUT
 * with layout and shift already applied, so KeyOf translates only keys that control the input and
 * gives nothing for the rest.
 */
#include "app/Keys.h"

#include "engine/devgui/DevGui.h"

#include <SDL2/SDL_events.h>

#include <optional>

using engine::DevGui;

namespace town {

namespace {

std::optional<DevGui::Key> KeyOf(SDL_Keycode code)
{
    using enum DevGui::Key;
    switch (code) {
    case SDLK_TAB:
        return Tab;
    case SDLK_LEFT:
        return Left;
    case SDLK_RIGHT:
        return Right;
    case SDLK_UP:
        return Up;
    case SDLK_DOWN:
        return Down;
    case SDLK_HOME:
        return Home;
    case SDLK_END:
        return End;
    case SDLK_DELETE:
        return Delete;
    case SDLK_BACKSPACE:
        return Backspace;
    // Both Enter keys act alike.
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
        return Enter;
    case SDLK_ESCAPE:
        return Escape;
    default:
        return std::nullopt;
    }
}

} // namespace

void TakeKeys(const SDL_Event& event)
{
    // The type decides which member of the event union may be read. Repeats are not filtered, so a
    // held key keeps pressing.
    if (event.type == SDL_TEXTINPUT)
        DevGui::Type(event.text.text);
    else if (event.type == SDL_MOUSEWHEEL)
        DevGui::Scroll(event.wheel.preciseY);
    else if (event.type == SDL_KEYDOWN)
        if (const auto key = KeyOf(event.key.keysym.sym))
            DevGui::Press(*key);
}

} // namespace town
