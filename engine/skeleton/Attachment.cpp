/*
 * Computes the quad of a sprite in bone space and copies attachments for a change of sprite.
 */
#include "engine/skeleton/Attachment.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/skeleton/Affine2.h"

namespace engine {

void Attachment::Fields(FieldVisitor& f)
{
    f("sprite", sprite);
    f("position", position);
    f("rotation", rotation);
    f("scale", scale);
    f("size", size);
    f("color", color);
    f("material", material);
    f("outline", outline);
}

std::array<Vec2, 4> Attachment::Corners() const
{
    if (!sprite)
        return {};
    const Vec2 fullSize = size == Vec2{} ? sprite->Size() : size;
    // With a size of (2, 4) and a pivot of (0.5, 0), low is (-1, 0) and high is (1, 4), so the
    // pivot lands on `position`.
    const Vec2 low = -(sprite->Pivot() * fullSize), high = low + fullSize;
    const Affine2 place = Affine2::From(position, rotation, scale);
    return {place.Point(low), place.Point({high.x, low.y}), place.Point(high), place.Point({low.x, high.y})};
}

std::shared_ptr<Attachment> Attachment::WithSprite(Sprite& other, SizeFrom sizeFrom) const
{
    auto copy = std::make_shared<Attachment>(*this);
    copy->sprite = other;
    // A zero size follows the new sprite. SizeFrom::This has to write the old sprite's size down
    // if it was implicit.
    if (sizeFrom == SizeFrom::Sprite)
        copy->size = {};
    else if (size == Vec2{} && sprite)
        copy->size = sprite->Size();
    return copy;
}

} // namespace engine
