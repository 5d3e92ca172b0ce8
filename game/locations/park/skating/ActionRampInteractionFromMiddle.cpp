/*
 * Decides whether an item let go over a ramp may be placed there, and keeps it at its own
 * position. The optional colliders are tested against that same position.
 */
#include "game/locations/park/skating/ActionRampInteractionFromMiddle.h"

#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemIDMapper.h"
#include "game/locations/park/skating/SkateRampUtility.h"
#include "game/people/SavableAvatar.h"

#include <algorithm>

namespace VidorudIvode {

void ActionRampInteractionFromMiddle::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("interactionStartExtraColliders", interactionStartExtraColliders);
    f("allowedItems", allowedItems);
}

void ActionRampInteractionFromMiddle::Created()
{
    PlacementBase::Created();
    // Set after the base class has run its own Created, so that this value is the one that stays.
    ModifyScale = false;
}

bool ActionRampInteractionFromMiddle::CanInteractWith(ItemBase& item) const
{
    // Gear counts only if its ID is allowed and an avatar is on it.
    const bool isRider =
        SkateRampUtility::AvatarHasInteractionStylingItem(item.Get<SavableAvatar>()) ||
        (allowedItems && allowedItems->IsMatchingID(item) && SkateRampUtility::HasAvatarOnItemBase(item, false));
    const auto holdsItem = [&](const engine::Ref<engine::Collider>& part) {
        // A null entry contains nothing, so a list of nulls refuses each item, while an empty list
        // accepts any position.
        return part && part->Contains(GetPlacePos(item));
    };
    return isRider &&
           (interactionStartExtraColliders.empty() || std::ranges::any_of(interactionStartExtraColliders, holdsItem));
}

engine::Vec2 ActionRampInteractionFromMiddle::GetPlacePos(ItemBase& item) const
{
    return item.GetTransform().Position().XY();
}

} // namespace VidorudIvode
