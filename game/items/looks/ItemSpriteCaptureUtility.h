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
    /// Renders the item without its contents, centered in a square of `size` pixels.
    /// The caller owns the sprite.
    static std::unique_ptr<engine::Sprite> CaptureItemAsSprite(ItemBase& item, int size);
};

} // namespace VidorudIvode
