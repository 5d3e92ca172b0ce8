#pragma once

#include "engine/core/Rect.h"

#include <memory>

namespace engine {

class Texture;

/// One letter as a font draws it. Lengths count in the size of the text.
struct FontGlyph {
    Rect box; // from the point on the line where it begins; empty for a space
    float advance = 0;
    const Texture* texture = nullptr; // none for a space
    Rect uv;
};

/// The game's letters: Quicksand, regular and bold. They are drawn into textures when first asked for.
class Font {
public:
    static Font& Regular();
    static Font& Bold();

    /// Sharp when it stands `pixels` high on the screen.
    const FontGlyph& Glyph(char32_t letter, float pixels);

    // Of a line of text of size 1.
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
