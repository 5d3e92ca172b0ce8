/*
 * Keeps the text that was copied last and raises an event on each SetText, after storing it, so
 * that a handler calling Text gets the new value.
 */
#include "engine/platform/Clipboard.h"

#include "engine/core/PerRun.h"

namespace engine {

namespace {

struct ClipboardState {
    std::string text;
    Event<const std::string&> onCopied;
};
PerRun<ClipboardState> clipboardState;

} // namespace

void Clipboard::SetText(std::string text)
{
    clipboardState->text = std::move(text);
    clipboardState->onCopied(clipboardState->text);
}

const std::string& Clipboard::Text() { return clipboardState->text; }
Event<const std::string&>& Clipboard::OnCopied() { return clipboardState->onCopied; }

} // namespace engine
