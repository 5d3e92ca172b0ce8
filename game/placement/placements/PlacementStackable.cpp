/*
 * Lets one item stand on top of another, and finds its place by the spot or by the item's own
 * pivot. The item on top may have such a placement too, and GetTopStackItem follows that chain
 * upwards.
 */
#include "game/placement/placements/PlacementStackable.h"

#include "engine/reflection/Fields.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Vec2;

namespace VidorudIvode {

void PlacementStackable::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("placeSpot", placeSpot);
}

bool PlacementStackable::CanInteractWith(ItemBase& item) const
{
    const auto* blocks = item.GetActionOfType<ActionBlockPlacements>();
    return PlacementBase::CanInteractWith(item) && !GetItemsContainer()->HasItemsInside() &&
           !(blocks && blocks->IsPlacementBlocked(ActionBlockPlacements::BlockedPlacements::Stack));
}

Vec2 PlacementStackable::GetPlacePos(ItemBase& item) const
{
    const Vec2 spot = placeSpot->GetTransform().Position().XY();
    const auto* pivot = item.GetActionOfType<ActionCustomPivotStackable>();
    if (!pivot)
        return spot;
    const Vec2 fromPivot = item.GetTransform().Position().XY() - pivot->GetCustomPivotPos();
    // Keeps a pivot high up on the item from sinking it too far. With the owner at 0, the spot at
    // 2 and a pivot offset of -1.8, lowest is -2 + 0.4 = -1.6, and the item goes to 0.4. A spot
    // 0.4 or less above the owner gets no such gap.
    float lowest = selfItem->GetTransform().Position().y - spot.y;
    if (lowest < -MIN_DISTANCE_BETWEEN_ITEMS)
        lowest += MIN_DISTANCE_BETWEEN_ITEMS;
    return spot + Vec2{fromPivot.x, std::max(fromPivot.y, lowest)};
}

ItemBase* PlacementStackable::GetTopStackItem() const
{
    const PlacementStackable* top = this;
    while (top->GetItemsContainer()->HasItemsInside()) {
        ItemBase* item = top->GetItemsContainer()->GetItems().front().Get();
        const auto* next = item ? item->GetActionOfType<PlacementStackable>() : nullptr;
        if (!next)
            return item;
        top = next;
    }
    return top->SelfItem();
}

} // namespace VidorudIvode
