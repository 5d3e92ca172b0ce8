#pragma once

#include "engine/core/Affine.h"
#include "engine/core/Color.h"
#include "engine/core/Rect.h"
#include "engine/render/SpriteRenderer.h"

namespace engine {

class Painter;

/// How a picture fills a box of a thing's own space.
struct SpriteShape {
    Rect box;
    SpriteFill fill = SpriteFill::Simple;
    float unit = 1; // the picture's unit in that space: its border and its tiles keep their size
    bool flipX = false;
    bool flipY = false;

    /// Placed, coloured and lit as the renderer is, with its material.
    void Draw(Painter& painter, const Sprite& sprite, const Renderer& renderer) const;

private:
    void DrawPlain(Painter& painter, const Sprite& sprite, const Affine& place, Color color) const;
};

} // namespace engine
