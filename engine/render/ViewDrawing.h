#pragma once

#include "engine/render/DrawList.h"

namespace engine {

/// Draws what one view shows, with its masks. Kept from frame to frame, it does its work anew only
/// when something may look different.
class ViewDrawing {
public:
    /// Into the present target of the device.
    void Draw(DrawList& list, const DrawList::View& view);
    /// Of the last Draw.
    size_t DrawCalls() const { return masks.DrawCalls() + things.DrawCalls(); }

private:
    DrawList::View drawn;
    unsigned version = 0;
    DrawPass masks;
    DrawPass things;
};

} // namespace engine
