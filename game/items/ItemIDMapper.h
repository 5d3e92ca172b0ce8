#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// One matching rule: a main id with any variation, or one specific variation.
struct ItemIDMapper {
    ENGINE_NESTED_ENUM(MatchType, AllowOnlySpecific, AllowVariation)

    MatchType allowType = MatchType::AllowOnlySpecific;
    int mainID = 0;
    int variationID = 0;

    bool IsMatchingID(const ItemID& id) const;

    void Fields(engine::FieldVisitor& f);
};

/// Matches an item if any of its rules does.
class ItemIDMapperContainer final : public engine::Component {
public:
    bool IsMatchingID(ItemBase& item) const;
    bool IsMatchingID(const ItemID& id) const;
    /// The first matching item, or null.
    ItemBase* GetMatchingItemFromContainer(const ItemsContainer& container) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<ItemIDMapper> allowedItems;
};

} // namespace VidorudIvode
