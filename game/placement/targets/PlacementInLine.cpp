/*
 * Places items on a horizontal line of a set width, next to those already there. The luggage
 * variant first asks the item whether it blocks that placement, then uses the line's own test.
 */
#include "game/placement/targets/PlacementInLine.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Types.h"
#include "game/core/names/AvatarEnums.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"

using engine::Vec2;

namespace VidorudIvode {

void PlacementInLine::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("width", width);
}

void PlacementInLine::Validate()
{
    PlacementBase::Validate();
    // Comparing the exact type keeps derived classes such as PlacementUILuggage out of this check.
    const bool isPlainLine = &Type() == engine::Types::Known().Find(typeid(PlacementInLine));
    if (isPlainLine && selfItem && AllowAddAvatarOfType() != AvatarAgeCategory::None)
        engine::LogError("PlacementInLine shouldn't be used for avatars! {} in {}", Name(), selfItem->Name());
}

Vec2 PlacementInLine::GetPlacePos(ItemBase& item) const
{
    const float left = GetLeftBound().x, right = GetRightBound().x, half = GetItemHalfWidth(item);
    // FitBetween gets the bare ends, BesideOthers the ends moved in by half the item: for a line
    // from 0 to 10 and a half width of 1, it gets 1 and 9.
    const Vec2 place{FitBetween(item, left, right), GetTransform().Position().y};
    return {BesideOthers(item, place, left + half, right - half), place.y};
}

bool PlacementUILuggage::CanInteractWith(ItemBase& item) const
{
    const auto* blocks = item.GetActionOfType<ActionBlockPlacements>();
    return !(blocks && blocks->IsPlacementBlocked(ActionBlockPlacements::BlockedPlacements::UILuggage)) &&
           PlacementInLine::CanInteractWith(item);
}

} // namespace VidorudIvode
