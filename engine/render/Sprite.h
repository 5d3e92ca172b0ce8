#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Rect.h"

#include <memory>

namespace engine {

class Texture;

/// A texture with its size in world units and its pivot.
class Sprite : public Asset {
public:
    /// At the density of authored pictures; `size` is in units.
    Sprite(std::shared_ptr<const Texture> texture, Vec2 size, Vec2 pivot);
    /// For sprites made at run time. The caller owns the sprite.
    explicit Sprite(std::shared_ptr<const Texture> whole, Vec2 pivot = {0.5f, 0.5f},
                    float pixelsPerUnit = kPixelsPerUnit);

    const Texture& GetTexture() const { return *texture; }
    const std::shared_ptr<const Texture>& SharedTexture() const { return texture; }
    /// In world units.
    Vec2 Size() const { return size; }
    float PixelsPerUnit() const { return pixelsPerUnit; }
    /// Its native size on a canvas.
    Vec2 SizeInPixels() const { return size * pixelsPerUnit; }
    /// The point placed at the object's position: (0, 0) bottom left, (1, 1) top right.
    Vec2 Pivot() const { return pivot; }
    /// Bounding box relative to the pivot.
    Rect Bounds() const { return {-(pivot * size), size - pivot * size}; }

    /// Nine-slice insets, in units.
    const Rect& Border() const { return border; }
    void SetBorder(const Rect& insets) { border = insets; }

    /// Default density of sprites made at run time.
    static constexpr float kPixelsPerUnit = 100;
    /// Density of the pictures in content/: one pixel of an SVG is one pixel of a screen with 1080 rows.
    static constexpr float kAuthoredPixelsPerUnit = 50;

    /// Registers the asset kind "sprite" (see StoredSprite).
    static void AddKinds();

private:
    std::shared_ptr<const Texture> texture;
    Vec2 size;
    Vec2 pivot;
    Rect border;
    float pixelsPerUnit = kAuthoredPixelsPerUnit;
};

} // namespace engine
