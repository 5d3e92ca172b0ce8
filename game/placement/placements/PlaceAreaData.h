#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// The places and containers of an area placement, for code that does not know the placement.
class PlaceAreaData final : public engine::Component {
public:
    engine::Ref<engine::Object> WiderItemsPos;
    engine::Ref<engine::Object> SameItemPos;
    engine::Ref<ItemsContainer> WiderItemContainer;
    engine::Ref<ItemsContainer> SameItemContainer;
    engine::Ref<ItemsContainer> AreaContainer;

    /// Of the containers for items of the same kind, for wider ones and for all others, in this order.
    std::vector<engine::Ref<ItemBase>> GetAllItems() const;

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace VidorudIvode
