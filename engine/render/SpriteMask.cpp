#include "engine/render/SpriteMask.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteShape.h"

namespace engine {

void SpriteMask::Fields(FieldVisitor& f)
{
    Renderer::Fields(f);
    f("sprite", sprite);
}

void SpriteMask::SetSprite(Sprite* newSprite)
{
    sprite = newSprite;
    Redraw();
}

Rect SpriteMask::LocalBounds() const { return sprite ? sprite->Bounds() : Rect::Empty(); }

void SpriteMask::Draw(Painter& painter) const
{
    if (sprite)
        SpriteShape{LocalBounds()}.Draw(painter, *sprite, *this);
}

} // namespace engine
