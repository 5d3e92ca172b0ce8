#pragma once

#include "engine/core/Event.h"

#include <string_view>

namespace engine {

/// Dear ImGui, for the tools of developers. Whoever has something to show subscribes to OnDraw and
/// calls ImGui there, once a frame. A finger on a window of theirs is not the game's. While nobody
/// has anything to show, this costs nothing.
class DevGui {
public:
    static Event<>& OnDraw();

    // From the keyboard, at any time between frames.
    enum class Key { Tab, Left, Right, Up, Down, Home, End, Delete, Backspace, Enter, Escape };
    static void Press(Key key);
    static void Type(std::string_view text); // "\n" is Enter, "\b" Backspace, "\t" Tab
    static void Scroll(float lines);
    /// A text is being edited; else nobody cares for what is typed.
    static bool IsTyping();

    static void Step(); // once a frame, before the game hears of fingers
};

} // namespace engine
