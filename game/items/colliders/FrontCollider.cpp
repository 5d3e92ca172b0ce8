/*
 * Sizes its box at validation from two other colliders: the full width of `bounds`, and from its
 * bottom up to `rim`.
 */
#include "game/items/colliders/FrontCollider.h"

#include "engine/reflection/Fields.h"

#include <algorithm>

namespace VidorudIvode {

void FrontCollider::Fields(engine::FieldVisitor& f)
{
    BoxColliderBase::Fields(f);
    f("bounds", bounds);
    f("inside", inside);
}

void FrontCollider::Validate()
{
    BoxColliderBase::Validate();
    if (!bounds || !inside)
        return;
    const float foot = bounds->GetSidePosition(ColSide::Bot, true);
    // The lower of the two tops, so the box cannot rise above the item: tops at 3 and 2.5 give
    // 2.5.
    const float rim =
        std::min(inside->GetSidePosition(ColSide::Top, true), bounds->GetSidePosition(ColSide::Top, true));
    const engine::Vec2 center{bounds->GetCenterPos().x, (foot + rim) / 2};
    SetBox({bounds->GetWidth(true), rim - foot}, center - GetTransform().Position().XY());
}

} // namespace VidorudIvode
