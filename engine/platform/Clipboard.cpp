#include "engine/platform/Clipboard.h"

#include "engine/core/PerRun.h"

namespace engine {

namespace {

struct State {
    std::string text;
    Event<const std::string&> onCopied;
};
PerRun<State> state;

} // namespace

void Clipboard::SetText(std::string text)
{
    state->text = std::move(text);
    state->onCopied(state->text);
}

const std::string& Clipboard::Text() { return state->text; }
Event<const std::string&>& Clipboard::OnCopied() { return state->onCopied; }

} // namespace engine
