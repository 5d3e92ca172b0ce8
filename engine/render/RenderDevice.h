#pragma once

#include "engine/core/Color.h"
#include "engine/core/Vec.h"

namespace engine {

class Texture;

/// The graphics device. Unless it was given a window, it draws into memory, and starts when
/// something is first drawn. It outlives the run of the game: to start one takes a tenth of a
/// second, and nothing of a run stays in it.
class RenderDevice {
public:
    /// Draws into the window whose OpenGL ES 3 context is current from now on, which needs 8 bits
    /// of stencil. To be called before anything is drawn. From then on each frame is shown.
    static void StartOnCurrentContext();
    static bool HasWindow();

    /// Others draw through it from here on, if there is any device at all.
    static bool Start();

    // Where the next triangles go, filled with a colour first.
    static void BeginWindow(Vec2 size, Color background);
    static void BeginTexture(const Texture& target, Color background);
};

} // namespace engine
