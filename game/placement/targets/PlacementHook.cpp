/*
 * Hangs items below a hook by their hook point and refuses clothing that goes only on hangers. The
 * weight variant has its own acceptance test and inherits the placing unchanged.
 */
#include "game/placement/targets/PlacementHook.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/actions/ActionGetHooked.h"
#include "game/items/drag/actions/DragActionUnfold.h"
#include "game/placement/targets/ActionStylingItemGetHooked.h"

#include <cmath>

using engine::Vec2;

namespace VidorudIvode {

bool PlacementHook::CanInteractWith(ItemBase& item) const
{
    const auto* hooked = item.GetActionOfType<ActionGetHooked>();
    const auto* clothing = item.GetActionOfType<ActionStylingItemGetHooked>();
    if (!hooked || (clothing && clothing->OnlyClothingHangers))
        return false;
    return (hooked->IgnorePlacedItems || !item.HasItemsInsideContainer()) && PlacementBase::CanInteractWith(item);
}

Vec2 PlacementHook::GetPlacePos(ItemBase& item) const
{
    const Vec2 hook = GetTransform().Position().XY();
    auto* hooked = item.GetActionOfType<ActionGetHooked>();
    if (!hooked)
        return hook;
    // Only the height counts, and its sign is dropped: a hook at y 5 and a hook point 2 away from
    // the item's position put the item at y 3, straight below.
    const float drop = std::abs(RestingOffset(item, hooked->HookPos()).y);
    hooked->StartAction(item);
    if (auto* unfold = item.GetActionOfType<DragActionUnfold>())
        unfold->OnGetHooked();
    return {hook.x, hook.y - drop};
}

void PlacementScienceWeight::Fields(engine::FieldVisitor& f)
{
    PlacementHook::Fields(f);
    f("allowedItems", allowedItems);
}

bool PlacementScienceWeight::CanInteractWith(ItemBase& item) const
{
    // The base tests are not called here, so blocking is checked directly. A weight takes one item
    // at a time, and only while it is itself in a container.
    if (BlockInteraction || selfItem->HasItemsInsideContainer() || !item.HasActionOfType<ActionGetHooked>() ||
        !selfItem->IsInsideContainer())
        return false;
    // A carried chain must not hang itself on its own lowest weight.
    return allowedItems && allowedItems->IsMatchingID(item) && !IsCarriedBy(item);
}

} // namespace VidorudIvode
