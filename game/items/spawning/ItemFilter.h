#pragma once

#include "game/items/ItemBase.h"

#include <vector>

namespace VidorudIvode {

/// Picks items by type, by template or by food resource. Any enabled list may match.
struct ItemFilter {
    bool allowItemByTypes = false;
    std::vector<ItemType> allowedItemTypes;
    bool allowBySpecificItems = false;
    std::vector<engine::Ref<ItemBase>> allowedItems;
    bool allowByResources = false;
    std::vector<engine::Ref<ItemResourceSO>> allowedResources;

    bool Matches(ItemBase& item) const;
    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
