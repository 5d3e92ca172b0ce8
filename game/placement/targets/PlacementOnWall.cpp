/*
 * Hangs items inside a wall area and refuses spots that furniture covers. The work is done on the
 * middle of the item's bounds: GetMiddleOf moves it into the area, CanInteractWith tests that
 * corrected point for cover, and GetPlacePos turns it back into a position for the pivot.
 */
#include "game/placement/targets/PlacementOnWall.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "game/items/ItemDraggable.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/OrderController.h"

#include <algorithm>

using engine::Vec2;

namespace VidorudIvode {

namespace {

/// Whether furniture that is drawn in front of `wall` covers the point.
bool IsBehindFurniture(Vec2 point, const ItemBase& wall)
{
    const auto* wallGroup = wall.Get<engine::SortingGroup>();
    // A wall without a sorting group counts as order 0.
    const int wallOrder = wallGroup ? wallGroup->Order() : 0;
    std::vector<engine::Collider*> colliders;
    engine::Physics::OverlapPoint(colliders, point);
    return std::ranges::any_of(colliders, [&](const engine::Collider* collider) {
        ItemBase* item = collider->Get<ClickPointerEvents>() ? collider->GetInParents<ItemBase>() : nullptr;
        // Draggable items do not count as cover, nor does anything drawn at the wall's own order
        // or below it.
        return item && !item->As<ItemDraggable>() && item->GetOrderController() &&
               item->GetOrderController()->GetSortingOrder() > wallOrder;
    });
}

Vec2 MiddleFromPivot(const ItemBase& item)
{
    const BoundsCollider& bounds = *item.GetBoundsCollider();
    return bounds.GetTransform().LocalPosition().XY() + bounds.GetBoxCollider().Offset();
}

} // namespace

void PlacementOnWall::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("placementArea", placementArea);
}

bool PlacementOnWall::CanInteractWith(ItemBase& item) const
{
    return item.HasActionOfType<ActionGetPlacedOnWall>() && PlacementBase::CanInteractWith(item) &&
           !IsBehindFurniture(GetMiddleOf(item), *selfItem);
}

Vec2 PlacementOnWall::GetPlacePos(ItemBase& item) const { return GetMiddleOf(item) - MiddleFromPivot(item); }

/// The whole picture stays on the wall. One that is larger than the wall hangs in its middle.
Vec2 PlacementOnWall::GetMiddleOf(ItemBase& item) const
{
    const Vec2 middle = item.GetTransform().Position().XY() + MiddleFromPivot(item);
    const Vec2 wall = placementArea->GetCenterPos();
    // This is how far the middle may move from the wall's centre each way: a wall 10 wide and a
    // picture 4 wide leave 3, so a middle 5 to the right is brought back to 3.
    const Vec2 free = (placementArea->GetSize(true) - item.GetBoundsCollider()->GetSize(false)) / 2;
    const auto fit = [](float place, float center, float way) {
        // A picture 12 wide on that wall would give -1; raising it to 0 keeps the lower limit of
        // clamp from passing the upper one, which is undefined.
        return center + std::clamp(place - center, -std::max(way, 0.0f), std::max(way, 0.0f));
    };
    return {fit(middle.x, wall.x, free.x), fit(middle.y, wall.y, free.y)};
}

} // namespace VidorudIvode
