#pragma once

#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"

namespace engine {

ENGINE_ENUM(SpriteFill, Simple = 0, Sliced = 1, Tiled = 2)

/// Draws one sprite in the world.
class SpriteRenderer final : public Renderer {
public:
    void Fields(FieldVisitor& f) override;

    Sprite* GetSprite() const { return sprite.Get(); }
    void SetSprite(Sprite* newSprite);

    void SetFlip(bool x, bool y);

    SpriteFill Fill() const { return fill; }
    /// Size in units. SetSize affects only sliced and tiled sprites; simple ones use the sprite's size.
    Vec2 Size() const;
    void SetSize(Vec2 newSize);

    Rect LocalBounds() const override;
    void Draw(Painter& painter) const override;

private:
    Ref<Sprite> sprite;
    SpriteFill fill = SpriteFill::Simple;
    Vec2 size{1, 1};
    bool flipX = false;
    bool flipY = false;
};

} // namespace engine
