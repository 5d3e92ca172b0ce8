#pragma once

#include "engine/core/Color.h"
#include "engine/core/Rect.h"

#include <cstdint>
#include <span>

namespace engine {

class Texture;

/// A vertex in world space. The colour is multiplied with the texture.
struct Vertex {
    Vec2 position;
    Vec2 uv;
    uint32_t color = 0xFFFFFFFF; // Color::Packed
};

/// Receives a renderer's triangles, which are cached until its next Redraw. Consecutive triangles with the same texture
/// make one draw call.
class Painter {
public:
    /// Corners bottom left, bottom right, top right, top left.
    virtual void Quad(const Texture& texture, const Vertex (&corners)[4]) = 0;
    virtual void Triangles(const Texture& texture, std::span<const Vertex> vertices,
                           std::span<const uint16_t> indices) = 0;

    /// A white texture for solid colours.
    virtual const Texture& White() const = 0;

protected:
    ~Painter() = default;
};

} // namespace engine
