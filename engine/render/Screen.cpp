#include "engine/render/Screen.h"

#include "engine/core/PerRun.h"

namespace engine {

namespace {

struct State {
    Vec2 size{1920, Screen::kDesignHeight};
    Event<Vec2> onResized;
};
PerRun<State> state;

} // namespace

Vec2 Screen::Size() { return state->size; }
Event<Vec2>& Screen::OnResized() { return state->onResized; }

void Screen::SetSize(Vec2 pixels)
{
    if (state->size == pixels)
        return;
    state->size = pixels;
    state->onResized(pixels);
}

} // namespace engine
