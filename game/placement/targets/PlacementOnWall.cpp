#include "game/placement/targets/PlacementOnWall.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/colliders/BoxColliderBase.h"

#include <algorithm>

using engine::Vec2;

namespace VidorudIvode {

void PlacementOnWall::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("placementArea", placementArea);
}

bool PlacementOnWall::CanInteractWith(ItemBase& item) const
{
    return item.HasActionOfType<ActionGetPlacedOnWall>() && PlacementBase::CanInteractWith(item);
}

Vec2 PlacementOnWall::GetPlacePos(ItemBase& item) const
{
    const auto side = [this](ColSide which) { return placementArea->GetSidePosition(which, true); };
    return {FitBetween(item, side(ColSide::Left), side(ColSide::Right)),
            std::clamp(item.GetTransform().Position().y, side(ColSide::Bot), side(ColSide::Top))};
}

} // namespace VidorudIvode
