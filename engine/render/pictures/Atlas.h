#pragma once

#include "engine/core/Rect.h"

namespace engine {

class Texture;

/// The GPU's copy of the packed pictures. Each is copied into one large shared page when it is first drawn, so a view
/// needs few draw calls and only what was seen takes memory. A full atlas starts over; it gets a further page only if
/// it fills up again at once.
class Atlas {
public:
    struct Place {
        const Texture* page;
        Rect uv;
    };
    /// Where to draw a packed texture from. Valid until Version changes, which this call may cause. Needs the device.
    static Place PlaceOf(const Texture& picture);
    /// Changes when places that were handed out become invalid.
    static unsigned Version();

    /// Starts over with one empty page. Call between scenes, where copying a whole view again is not noticed.
    static void Clear();
    /// For a picture that is being destroyed. Its space stays taken until the atlas starts over.
    static void Remove(const Texture& picture);
};

} // namespace engine
