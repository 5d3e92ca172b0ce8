#pragma once

#include "engine/render/DrawList.h"

namespace engine {

/// Draws one view with its masks. Keep it across frames: the draw passes are rebuilt only when the draw list or the
/// view changes.
class ViewDrawing {
public:
    /// Draws into the current render target.
    void Draw(DrawList& list, const DrawList::View& view);
    /// Draw calls of the last Draw.
    size_t DrawCalls() const { return masks.DrawCalls() + things.DrawCalls(); }

private:
    void Collect(DrawList& list, const DrawList::View& view);

    DrawList::View drawn;
    unsigned version = 0;
    DrawPass masks;
    DrawPass things;
};

} // namespace engine
