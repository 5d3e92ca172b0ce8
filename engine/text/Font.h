#pragma once

#include "engine/core/Rect.h"

#include <memory>

namespace engine {

class Texture;

/// Metrics and texture region of one glyph. Lengths are relative to the font size.
struct FontGlyph {
    Rect box; // relative to the pen position on the baseline; empty for a space
    float advance = 0;
    const Texture* texture = nullptr; // null for a space
    Rect uv;
};

/// The game's font: Quicksand, regular and bold. Glyphs are rasterised into textures on first use.
class Font {
public:
    static Font& Regular();
    static Font& Bold();

    /// The glyph rasterised for an on-screen font size of `pixels`.
    const FontGlyph& Glyph(char32_t letter, float pixels);

    // Relative to the font size.
    static constexpr float kAscent = 1.0f;
    static constexpr float kLineHeight = 1.25f;

    explicit Font(const char* file);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

private:
    struct Face;
    std::unique_ptr<Face> face;
};

} // namespace engine
