#pragma once

#include "engine/core/Affine.h"
#include "engine/core/Color.h"
#include "engine/core/Rect.h"
#include "engine/render/SpriteRenderer.h"

namespace engine {

class Painter;

/// Draws a sprite into a local-space box: stretched, sliced or tiled.
struct SpriteShape {
    Rect box;
    SpriteFill fill = SpriteFill::Simple;
    float unit = 1; // local units per sprite unit; sizes the border and the tiles
    bool flipX = false;
    bool flipY = false;

    /// Uses the renderer's transform, colour, lighting and material.
    void Draw(Painter& painter, const Sprite& sprite, const Renderer& renderer) const;

private:
    void DrawPlain(Painter& painter, const Sprite& sprite, const Affine& place, Color color) const;
};

} // namespace engine
