#pragma once

#include "engine/core/Color.h"
#include "engine/core/Vec.h"

#include <span>
#include <string>
#include <string_view>

/// The few Dear ImGui widgets that the console's tabs share, for standard strings and the engine's colours.
namespace Kivorra::Widgets {

inline constexpr engine::Color kRed{1, 0, 0, 1};
inline constexpr engine::Color kGreen{0, 1, 0, 1};
inline constexpr engine::Color kYellow{1, 235 / 255.0f, 4 / 255.0f, 1};
inline constexpr engine::Color kGrey{0.7f, 0.7f, 0.7f, 1};

/// Wraps at the window's edge. The text is not a format string.
void Label(std::string_view text, engine::Color color = engine::kWhite);
/// Black text on this colour.
bool Button(const std::string& label, engine::Color color);
/// On the line of the widget before it.
bool ButtonBeside(const std::string& label);
/// A short field behind its label. True when an edit has ended, by Enter or by leaving the field.
bool TextField(const std::string& label, std::string& text);
/// Fills the rest of the line. True when Enter was pressed.
bool LineField(const char* id, std::string& text, const char* hint, bool isSecret);

/// Chooses one of `options` from a drop-down list. True when `index` has changed.
bool DropDown(const char* id, std::span<const std::string> options, size_t& index);
/// The same for the numbers from `first` to `last`, behind a label.
bool NumberDropDown(const std::string& label, int& number, int first, int last);

/// Begins a window that a finger can move and that is as large as its contents; end it with ImGui::End. `position` is
/// where it first appears, in shares of the screen from the top left.
void BeginPanel(const char* title, engine::Vec2 position, bool takesFocus = true);

/// A scrolling region that follows new rows while it is at its end. Draw the rows between Begin and End.
class FollowingList {
public:
    void ScrollToEnd();
    void Begin(bool hasNewRows);
    void End();

private:
    int heldFrames = 0; // for which the view is held at its end while the layout settles
};

} // namespace Kivorra::Widgets
