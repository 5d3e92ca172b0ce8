/*
 * Places an item on an ellipse around a body part, at the spot where it is let go. CanInteractWith
 * and GetPlacePos both measure through MiddleOf, in which the ellipse is a unit circle; neither
 * radius may be 0, as it divides by them. The avatar's reaction follows from OnItemPlaced.
 */
#include "game/people/reactions/PlacementOnSkin.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Vec2;

namespace VidorudIvode {

void PlacementOnSkin::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("radii", radii);
    f("reaction", reaction);
}

void PlacementOnSkin::Created()
{
    PlacementBase::Created();
    OnItemPlaced.Add(this, [this](ItemBase&) {
        if (const auto* avatar = selfItem->Get<SavableAvatar>(); avatar && reaction)
            avatar->GetAnimationController()->PlayAnimation(*reaction);
    });
}

/// In units of the radii, so that the edge is 1 away from the placement.
Vec2 PlacementOnSkin::MiddleOf(const ItemBase& item) const
{
    const Vec2 middle = GetTransform().ToLocal({item.GetBoundsCollider()->GetCenterPos(), 0}).XY();
    return {middle.x / radii.x, middle.y / radii.y};
}

bool PlacementOnSkin::CanInteractWith(ItemBase& item) const
{
    constexpr float kReach = 1.7f; // hair and ears, too
    return PlacementBase::CanInteractWith(item) && MiddleOf(item).Length() < kReach;
}

Vec2 PlacementOnSkin::GetPlacePos(ItemBase& item) const
{
    Vec2 middle = MiddleOf(item);
    // Pulls a middle outside the ellipse back to its edge. With radii {2, 1}, a local {3, 0}
    // measures 1.5, is within reach, and lands at {2, 0}.
    middle = middle / std::max(1.0f, middle.Length());
    const engine::Transform& items = GetItemsContainer()->GetItemsParent()->GetTransform();
    // Half the item's height as a world offset, turned and scaled like the parent of the placed
    // items. Taking it off puts the item's middle, not its origin, on the spot.
    const Vec2 up =
        (items.ToWorld({0, item.GetBoundsCollider()->GetBoxCollider().Size().y / 2}) - items.Position()).XY();
    return GetTransform().ToWorld(middle * radii).XY() - up;
}

} // namespace VidorudIvode
