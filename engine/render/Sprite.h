#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Rect.h"

#include <memory>

namespace engine {

class Texture;

/// A picture, or a part of one: a piece of a texture, and how large it stands in the world.
class Sprite : public Asset {
public:
    /// A piece of a texture page, at the density of authored pictures.
    Sprite(std::shared_ptr<const Texture> texture, Rect uv, Vec2 size, Vec2 pivot);
    /// All of a texture, for pictures made at run time. Who makes it keeps it.
    explicit Sprite(std::shared_ptr<const Texture> whole, Vec2 pivot = {0.5f, 0.5f},
                    float pixelsPerUnit = kPixelsPerUnit);

    const Texture& GetTexture() const { return *texture; }
    const std::shared_ptr<const Texture>& SharedTexture() const { return texture; }
    /// Where it lies in the texture, 0 to 1, y up.
    const Rect& Uv() const { return uv; }
    /// In world units.
    Vec2 Size() const { return size; }
    float PixelsPerUnit() const { return pixelsPerUnit; }
    /// Its native size on a canvas.
    Vec2 SizeInPixels() const { return size * pixelsPerUnit; }
    /// The point that stands at the object's place: (0, 0) bottom left, (1, 1) top right.
    Vec2 Pivot() const { return pivot; }
    /// The box that it fills in its own space.
    Rect Bounds() const { return {-(pivot * size), size - pivot * size}; }

    /// Insets in units that keep their size when it is drawn larger.
    const Rect& Border() const { return border; }
    void SetBorder(const Rect& insets) { border = insets; }

    /// Default density of sprites made at run time.
    static constexpr float kPixelsPerUnit = 100;
    /// Density of the pictures in content/: one pixel of an SVG is one pixel of a screen with 1080 rows.
    static constexpr float kAuthoredPixelsPerUnit = 50;

    /// Lets content hold pictures: the kinds "page" and "sprite" (see PageFormat).
    static void AddKinds();

private:
    std::shared_ptr<const Texture> texture;
    Rect uv;
    Vec2 size;
    Vec2 pivot;
    Rect border;
    float pixelsPerUnit = kAuthoredPixelsPerUnit;
};

} // namespace engine
