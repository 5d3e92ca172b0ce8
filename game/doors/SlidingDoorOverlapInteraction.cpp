/*
 * Adds a door test to the base eligibility check of a receiver. For each query the horizontally
 * nearest door is looked up again, and its collider is compared first with the item and then with
 * the opening. The result therefore follows the panel as it slides, with nothing cached.
 */
#include "game/doors/SlidingDoorOverlapInteraction.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/doors/SlidingDoorController.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/GroundCollider.h"

#include <cmath>
#include <limits>

using engine::Vec2;

namespace VidorudIvode {

void SlidingDoorOverlapInteraction::Fields(engine::FieldVisitor& f)
{
    OverlapInteraction::Fields(f);
    f("slidingDoors", slidingDoors);
    f("fullyOpenThreshold", fullyOpenThreshold);
    f("maxOverlapXSize", maxOverlapXSize);
}

bool SlidingDoorOverlapInteraction::IsEligible(ItemDraggable& item, Vec2 targetPos, ActionBase& action) const
{
    // The base check runs first, so an item it refuses never causes a door lookup.
    return OverlapInteraction::IsEligible(item, targetPos, action) && IsOpenFor(*item.GetBoundsCollider());
}

const SlidingDoorController* SlidingDoorOverlapInteraction::ClosestDoor() const
{
    const SlidingDoorController* closest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const engine::Ref<SlidingDoorController>& door : slidingDoors) {
        // An empty reference gets the largest float, which the strict comparison below never
        // accepts. On equal distances the earlier door in the list wins.
        const float distance = door ? std::abs(door->GetTransform().Position().x - GetTransform().Position().x)
                                    : std::numeric_limits<float>::max();
        if (distance < shortest) {
            shortest = distance;
            closest = door.Get();
        }
    }
    return closest;
}

bool SlidingDoorOverlapInteraction::IsOpenFor(const BoundsCollider& item) const
{
    const SlidingDoorController* door = ClosestDoor();
    const BoundsCollider* leaf = door ? door->GetBoundsCollider() : nullptr;
    if (!leaf) {
        engine::LogError("Something went wrong, wasn't able to get any sliding door!");
        return true;
    }
    const Vec2 leafPos = leaf->GetTransform().Position().XY();
    if (item.GetHorizontalNotOverlapped(*leaf, leafPos) < maxOverlapXSize)
        return false;
    const float opening = GetOverlapCollider()->GetWidth(true);
    const float free = opening - GetOverlapCollider()->GetHorizontalOverlap(*leaf, leafPos);
    // With an opening of 2 and 0.5 of it covered, free is 1.5. An item up to 1.5 wide passes at
    // once; a wider one passes only if the covered share, 0.25, is below fullyOpenThreshold.
    return free >= item.GetWidth(false) || 1 - free / opening < fullyOpenThreshold;
}

} // namespace VidorudIvode
