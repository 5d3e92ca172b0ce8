#pragma once

#include <memory>

namespace engine {
class Sprite;
}

namespace VidorudIvode {

class ItemBase;

/// Draws the icons of items.
class ItemSpriteCaptureUtility {
public:
    /// The item without what lies in it, in the middle of a square of that many pixels. Who asks for
    /// it keeps it.
    static std::unique_ptr<engine::Sprite> CaptureItemAsSprite(ItemBase& item, int size);
};

} // namespace VidorudIvode
