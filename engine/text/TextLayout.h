#pragma once

#include "engine/core/Color.h"
#include "engine/core/Rect.h"

#include <array>
#include <optional>
#include <string_view>
#include <vector>

namespace engine {

class FieldVisitor;
class Texture;

/// Text style, as set in content.
struct TextStyle {
    float size = 40; // font size, in pixels of a screen with 1080 rows
    bool bold = false;
    bool wraps = true;
    Vec2 alignment{0.5f, 0.5f}; // (0, 0) bottom left, (1, 1) top right

    void Fields(FieldVisitor& f);
};

/// A positioned glyph quad. Text effects may move its corners.
struct Letter {
    std::array<Vec2, 4> corners; // bottom left, bottom right, top right, top left
    Rect uv;
    const Texture* texture = nullptr; // null for invisible characters, such as a space
    std::optional<Color> color;       // overrides the text's colour
    float baseline = 0;
};

/// Line breaking and glyph placement. Supports markup: <b>bold</b>, <color=#RRGGBB>coloured</color>.
class TextLayout {
public:
    TextLayout(std::string_view text, const TextStyle& style, float width);

    Vec2 Size() const;
    /// Aligns the text in `box`. Text that is too long overflows it.
    std::vector<Letter> Place(const Rect& box) const;

private:
    struct Sign {
        char32_t letter;
        bool bold;
        std::optional<Color> color;
        float advance;
    };
    struct Line {
        size_t from;
        size_t to;
        float width;
    };

    void Read(std::string_view text);
    void BreakLines(float width);
    float LineHeight() const;

    TextStyle style;
    std::vector<Sign> signs;
    std::vector<Line> lines;
};

} // namespace engine
