/*
 * Tests items against a list of id rules. The overloads lead from a container's contents to an
 * item, then to its ItemID, which is tried on the rules until one matches. An empty list matches
 * nothing.
 */
#include "game/items/ItemIDMapper.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemID.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

namespace VidorudIvode {

void ItemIDMapper::Fields(engine::FieldVisitor& f)
{
    f("allowType", allowType);
    f("mainID", mainID);
    f("variationID", variationID);
}

bool ItemIDMapper::IsMatchingID(const ItemID& id) const
{
    // For a rule with ids 12 and 1, AllowVariation accepts 12/3 as well as 12/1, AllowOnlySpecific
    // just 12/1. The item's id does the comparing, so an unset id is refused.
    return allowType == MatchType::AllowVariation ? id.IsMatchingMainID(mainID)
                                                  : id.IsMatchingFullID(mainID, variationID);
}

void ItemIDMapperContainer::Fields(engine::FieldVisitor& f) { f("allowedItems", allowedItems); }

bool ItemIDMapperContainer::IsMatchingID(ItemBase& item) const { return IsMatchingID(item.GetItemID()); }

bool ItemIDMapperContainer::IsMatchingID(const ItemID& id) const
{
    return std::ranges::any_of(allowedItems, [&](const ItemIDMapper& rule) { return rule.IsMatchingID(id); });
}

ItemBase* ItemIDMapperContainer::GetMatchingItemFromContainer(const ItemsContainer& container) const
{
    // Empty references are skipped, and the container's order decides which of several matches is
    // returned.
    for (const engine::Ref<ItemBase>& item : container.GetItems())
        if (item && IsMatchingID(*item))
            return item.Get();
    return nullptr;
}

} // namespace VidorudIvode
