#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"

#include <string_view>

namespace engine {

/// Dear ImGui for developer tools. Subscribe to OnDraw and make ImGui
/// calls there; it is raised once per frame. Touches on an ImGui
/// window do not reach the game. Costs nothing without subscribers.
class DevGui {
public:
    static Event<>& OnDraw();

    // Keyboard input; may be sent at any time between frames.
    enum class Key { Tab, Left, Right, Up, Down, Home, End, Delete, Backspace, Enter, Escape };
    static void Press(Key key);
    static void Type(std::string_view text); // "\n" is Enter, "\b" Backspace, "\t" Tab
    static void Scroll(float lines);
    /// True if a developer tool takes a touch there. For code that reads Touches itself.
    static bool Covers(Vec2 pixel);
    /// True while an ImGui text field has the focus.
    static bool IsTyping();

    static void Step(); // once per frame, before pointer events are dispatched
};

} // namespace engine
