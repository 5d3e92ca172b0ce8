/*
 * Tests an item against three lists, each with its own switch. One match in an enabled list is
 * enough, and with no list enabled nothing matches.
 */
#include "game/items/spawning/ItemFilter.h"

#include "engine/reflection/Fields.h"
#include "game/core/IdHolderSO.h"
#include "game/food/ItemResourceSO.h"
#include "game/items/ItemID.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void ItemFilter::Fields(engine::FieldVisitor& f)
{
    f("allowItemByTypes", allowItemByTypes);
    f("allowedItemTypes", allowedItemTypes);
    f("allowBySpecificItems", allowBySpecificItems);
    f("allowedItems", allowedItems);
    f("allowByResources", allowByResources);
    f("allowedResources", allowedResources);
}

bool ItemFilter::Matches(ItemBase& item) const
{
    // Null entries are skipped. The comparison goes by prefab name and not by identity, so a copy
    // matches its template.
    const auto isSameTemplate = [&](const Ref<ItemBase>& allowed) {
        return allowed && allowed->GetItemID().IsMatchingPrefabName(item.GetItemID());
    };
    const auto isSameResource = [&](const Ref<ItemResourceSO>& allowed) {
        return AreEqualAssets(allowed.Get(), item.ResourceCategory());
    };
    const ItemType type = item.GetItemType();
    // An enabled list without entries matches nothing. Resources are compared for food only, so an
    // item of another type has to match by type or template.
    return (allowItemByTypes && std::ranges::count(allowedItemTypes, type) > 0) ||
           (allowBySpecificItems && std::ranges::any_of(allowedItems, isSameTemplate)) ||
           (allowByResources && type == ItemType::Food && std::ranges::any_of(allowedResources, isSameResource));
}

} // namespace VidorudIvode
