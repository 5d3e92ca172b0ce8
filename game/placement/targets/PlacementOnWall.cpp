#include "game/placement/targets/PlacementOnWall.h"

#include "engine/physics/Collider.h"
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
    const int wallOrder = wallGroup ? wallGroup->Order() : 0;
    std::vector<engine::Collider*> colliders;
    engine::Physics::OverlapPoint(colliders, point);
    return std::ranges::any_of(colliders, [&](const engine::Collider* collider) {
        ItemBase* item = collider->Get<ClickPointerEvents>() ? collider->GetInParents<ItemBase>() : nullptr;
        return item && !item->As<ItemDraggable>() && item->GetOrderController() &&
               item->GetOrderController()->GetSortingOrder() > wallOrder;
    });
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
           !IsBehindFurniture(GetPlacePos(item) + Vec2{0, item.GetBoundsCollider()->GetHalfHeight(false)}, *selfItem);
}

Vec2 PlacementOnWall::GetPlacePos(ItemBase& item) const
{
    const auto side = [this](ColSide which) { return placementArea->GetSidePosition(which, true); };
    return {FitBetween(item, side(ColSide::Left), side(ColSide::Right)),
            std::clamp(item.GetTransform().Position().y, side(ColSide::Bot), side(ColSide::Top))};
}

} // namespace VidorudIvode
