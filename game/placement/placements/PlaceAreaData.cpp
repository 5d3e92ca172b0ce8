/*
 * Collects the items of an area's containers into one list, skipping containers that are not set.
 * Nothing is filtered, so an item held by two containers would appear twice.
 */
#include "game/placement/placements/PlaceAreaData.h"

#include "engine/reflection/Fields.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void PlaceAreaData::Fields(engine::FieldVisitor& f)
{
    f("WiderItemsPos", WiderItemsPos);
    f("SameItemPos", SameItemPos);
    f("WiderItemContainer", WiderItemContainer);
    f("SameItemContainer", SameItemContainer);
    f("AreaContainer", AreaContainer);
}

std::vector<engine::Ref<ItemBase>> PlaceAreaData::GetAllItems() const
{
    std::vector<engine::Ref<ItemBase>> items;
    // The order of this list is the order of the result.
    for (const engine::Ref<ItemsContainer>& container : {SameItemContainer, WiderItemContainer, AreaContainer})
        if (container) {
            // Kept in a variable so that begin and end belong to the same list.
            const auto held = container->GetItemsCopy();
            items.insert(items.end(), held.begin(), held.end());
        }
    return items;
}

} // namespace VidorudIvode
