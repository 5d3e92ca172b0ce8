#pragma once

#include "engine/core/Rect.h"

#include <cstdint>

namespace engine {

/// A program of the graphics device.
class Shader {
public:
    static const Shader& Plain();
    static const Shader& Mask(); // only where a picture is more than half there

    /// From here on triangles are drawn by it, and that part of the space fills the target.
    void Use(const Rect& view) const;

    enum Attribute : uint32_t { Position, Uv, VertexColor };

private:
    Shader(const char* vertex, const char* fragment);

    uint32_t program = 0;
    int viewPlace = -1;
};

} // namespace engine
