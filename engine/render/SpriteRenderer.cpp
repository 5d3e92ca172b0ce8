#include "engine/render/SpriteRenderer.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteShape.h"

namespace engine {

void SpriteRenderer::Fields(FieldVisitor& f)
{
    Renderer::Fields(f);
    f("sprite", sprite);
    f("fill", fill);
    f("size", size);
    f("flipX", flipX);
    f("flipY", flipY);
}

void SpriteRenderer::SetSprite(Sprite* newSprite)
{
    if (sprite == newSprite)
        return;
    sprite = newSprite;
    Redraw();
}

void SpriteRenderer::SetFlip(bool x, bool y)
{
    flipX = x;
    flipY = y;
    Redraw();
}

Vec2 SpriteRenderer::Size() const
{
    if (fill != SpriteFill::Simple)
        return size;
    return sprite ? sprite->Size() : Vec2{};
}

void SpriteRenderer::SetSize(Vec2 newSize)
{
    size = newSize;
    Redraw();
}

Rect SpriteRenderer::LocalBounds() const
{
    if (!sprite)
        return Rect::Empty();
    const Vec2 filled = Size();
    const Vec2 corner = -(sprite->Pivot() * filled);
    const Rect box{corner, corner + filled};
    return {{flipX ? -box.max.x : box.min.x, flipY ? -box.max.y : box.min.y},
            {flipX ? -box.min.x : box.max.x, flipY ? -box.min.y : box.max.y}};
}

void SpriteRenderer::Draw(Painter& painter) const
{
    if (sprite)
        SpriteShape{LocalBounds(), fill, 1, flipX, flipY}.Draw(painter, *sprite, *this);
}

} // namespace engine
