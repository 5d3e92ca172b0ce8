#pragma once

#include "engine/core/Color.h"
#include "engine/core/Vec.h"

#include <cstdint>

namespace engine {

class Texture;

/// The OpenGL context.
/// Without a window it renders offscreen and starts on first use.
/// It outlives the run, because starting it takes about 0.1 s and it keeps no per-run state.
class RenderDevice {
public:
    /// Uses the window's current OpenGL ES 3 context, which needs an 8-bit stencil buffer. Call before anything is
    /// drawn. Every frame is rendered from then on.
    static void StartOnCurrentContext();
    static bool HasWindow();

    /// Creates the offscreen context if needed. Returns false if no device is available.
    static bool Start();

    /// The greatest width and height of a texture. Needs the context.
    static int LargestTexture();

    // Bind a render target and clear it.
    static void BeginWindow(Vec2 size, Color background);
    static void BeginTexture(const Texture& target, Color background);
    static void BeginFramebuffer(uint32_t framebuffer, int width, int height, Color background);
};

} // namespace engine
