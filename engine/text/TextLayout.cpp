/*
 * Turns marked-up UTF-8 text into positioned glyph quads. The constructor does the measuring: Read
 * strips the tags and stores one sign per character with its weight, colour and advance, then
 * BreakLines groups the signs into index ranges. Size and Place only read these results, so one
 * layout can be placed in several boxes. Lengths are in the pixels of the style, with y pointing
 * up.
 */
#include "engine/text/TextLayout.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/text/Font.h"

#include <algorithm>

namespace engine {

namespace {

/// Decodes and removes the first UTF-8 character. A truncated sequence gives U+FFFD.
char32_t TakeLetter(std::string_view& text)
{
    const auto first = static_cast<unsigned char>(text[0]);
    // The lead byte gives the number of bytes that follow and the mask for its own bits: for C3
    // A9, one byte follows and 3 << 6 | 0x29 gives U+00E9.
    const int more = first < 0x80 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
    char32_t letter = more == 0 ? first : first & (0x3F >> more);
    text.remove_prefix(1);
    for (int i = 0; i < more; ++i) {
        // The byte that breaks the sequence stays in the text and is decoded as the next letter.
        if (text.empty() || (text[0] & 0xC0) != 0x80)
            return U'\uFFFD';
        letter = letter << 6 | (static_cast<unsigned char>(text[0]) & 0x3F);
        text.remove_prefix(1);
    }
    return letter;
}

bool Take(std::string_view& text, std::string_view mark)
{
    if (!text.starts_with(mark))
        return false;
    text.remove_prefix(mark.size());
    return true;
}

const FontGlyph& GlyphOf(char32_t letter, bool bold, float size)
{
    // Scales the style size to real screen rows, so that glyphs are rasterised at the resolution
    // they appear in: size 40 on a screen of twice the design height asks for 80 pixels.
    return (bold ? Font::Bold() : Font::Regular()).Glyph(letter, size * Screen::Size().y / Screen::kDesignHeight);
}

} // namespace

void TextStyle::Fields(FieldVisitor& f)
{
    f("fontSize", size);
    f("bold", bold);
    f("wraps", wraps);
    f("alignment", alignment);
}

TextLayout::TextLayout(std::string_view text, const TextStyle& style, float width) : style(style)
{
    Read(text);
    BreakLines(style.wraps ? width : std::numeric_limits<float>::infinity());
}

void TextLayout::Read(std::string_view text)
{
    // A count rather than a flag, so bold tags nest. A bold style starts at 1, and a single
    // closing tag turns it off.
    int boldness = style.bold;
    // The bottom entry is empty, meaning no override, and is never popped. A closing colour tag
    // without an opening one is therefore shown as plain text, as is a colour that does not parse.
    std::vector<std::optional<Color>> colors(1);
    const auto takeColor = [&] {
        constexpr std::string_view start = "<color=";
        const size_t end = text.find('>');
        Color color;
        if (!text.starts_with(start) || end == text.npos ||
            !Color::Parse(text.substr(start.size(), end - start.size()), color))
            return false;
        text.remove_prefix(end + 1);
        colors.push_back(color);
        return true;
    };
    while (!text.empty()) {
        if (Take(text, "<b>"))
            ++boldness;
        else if (Take(text, "</b>"))
            --boldness;
        else if (takeColor())
            continue;
        else if (colors.size() > 1 && Take(text, "</color>"))
            colors.pop_back();
        else {
            const char32_t letter = TakeLetter(text);
            const bool bold = boldness > 0;
            const float advance = letter == '\n' ? 0 : GlyphOf(letter, bold, style.size).advance * style.size;
            signs.push_back({letter, bold, colors.back(), advance});
        }
    }
}

void TextLayout::BreakLines(float width)
{
    Line line{0, 0, 0};
    size_t wordStart = 0;
    float widthBeforeWord = 0; // without the space
    const auto end = [&](size_t to, float lineWidth, size_t next) {
        lines.push_back({line.from, to, lineWidth});
        line = {next, next, 0};
        wordStart = next;
        widthBeforeWord = 0;
    };
    for (size_t i = 0; i < signs.size(); ++i) {
        const Sign& sign = signs[i];
        if (sign.letter == '\n') {
            end(i, line.width, i + 1);
            continue;
        }
        // A space never causes a break itself, so trailing spaces may reach past the width.
        if (sign.letter == ' ') {
            widthBeforeWord = line.width;
            wordStart = i + 1;
        } else if (line.width + sign.advance > width && i > line.from) {
            // Breaks at the last space, which belongs to neither line, and carries the begun word
            // over. With advances of 3 and a width of 13, "aa bb" breaks at the second b: the
            // first line keeps width 6, and the loop below restarts the next one at 3 for the b
            // already passed.
            if (wordStart > line.from)
                end(wordStart - 1, widthBeforeWord, wordStart);
            else // one word that is longer than the line
                end(i, line.width, i);
            for (size_t k = line.from; k < i; ++k)
                line.width += signs[k].advance;
        }
        line.width += sign.advance;
    }
    // Runs even without signs, so there is at least one line and Size can take the maximum.
    lines.push_back({line.from, signs.size(), line.width});
}

float TextLayout::LineHeight() const { return Font::kLineHeight * style.size; }

Vec2 TextLayout::Size() const
{
    const float width = std::ranges::max(lines, {}, &Line::width).width;
    return {width, signs.empty() ? 0 : static_cast<float>(lines.size()) * LineHeight()};
}

std::vector<Letter> TextLayout::Place(const Rect& box) const
{
    std::vector<Letter> letters;
    const Vec2 free = box.Size() - Size();
    // The alignment divides the free height. One line of size 40 is 50 high; centred in a box of
    // height 100, its top is 25 below the box's top and its baseline 65 below. Negative free space
    // makes long text overflow by the same split.
    float baseline = box.max.y - free.y * (1 - style.alignment.y) - Font::kAscent * style.size;
    for (const Line& line : lines) {
        float x = box.min.x + (box.Width() - line.width) * style.alignment.x;
        for (size_t i = line.from; i < line.to; ++i) {
            const Sign& sign = signs[i];
            const FontGlyph& glyph = GlyphOf(sign.letter, sign.bold, style.size);
            const Vec2 pen{x, baseline}, low = pen + glyph.box.min * style.size,
                                         high = pen + glyph.box.max * style.size;
            // Characters without a texture still get a letter, with all its corners at the pen.
            if (glyph.texture)
                letters.push_back(
                    {{low, {high.x, low.y}, high, {low.x, high.y}}, glyph.uv, glyph.texture, sign.color, baseline});
            else
                letters.push_back({{pen, pen, pen, pen}, {}, nullptr, sign.color, baseline});
            x += sign.advance;
        }
        baseline -= LineHeight();
    }
    return letters;
}

} // namespace engine
