#pragma once

#include "engine/core/Rect.h"

#include <cstdint>

namespace engine {

/// A GL shader program.
class Shader {
public:
    static const Shader& Plain();
    static const Shader& Mask(); // discards pixels with alpha below 0.5

    /// Binds the program and maps `view` to the whole render target.
    void Use(const Rect& view) const;

    enum Attribute : uint32_t { Position, Uv, VertexColor };

private:
    Shader(const char* vertex, const char* fragment);

    uint32_t program = 0;
    int viewPlace = -1;
};

} // namespace engine
