#pragma once

#include "engine/core/Color.h"
#include "engine/core/Rect.h"

#include <cstdint>
#include <span>

namespace engine {

class Texture;

/// A corner of a triangle, in world space. The colour multiplies the texture's.
struct Vertex {
    Vec2 position;
    Vec2 uv;
    uint32_t color = 0xFFFFFFFF; // Color::Packed
};

/// What a renderer draws itself with. The triangles are kept until the renderer asks for Redraw;
/// those of one texture, in a row, make one call to the graphics device.
class Painter {
public:
    /// Corners bottom left, bottom right, top right, top left.
    virtual void Quad(const Texture& texture, const Vertex (&corners)[4]) = 0;
    virtual void Triangles(const Texture& texture, std::span<const Vertex> vertices,
                           std::span<const uint16_t> indices) = 0;

    /// For what is a plain colour.
    virtual const Texture& White() const = 0;

protected:
    ~Painter() = default;
};

} // namespace engine
