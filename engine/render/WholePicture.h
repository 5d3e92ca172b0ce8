#pragma once

#include "engine/render/Painter.h"

namespace engine {

/// Draws a whole picture in one colour. Where it is tilted and drawn right up to its border, the edges fade over one
/// pixel: triangles alone would show steps. The corners are those of Painter::Quad.
void DrawWhole(Painter& painter, const Texture& texture, const Vertex (&corners)[4]);

} // namespace engine
