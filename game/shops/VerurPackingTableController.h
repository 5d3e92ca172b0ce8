#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// A table that puts some items into a new take-away box as soon as they are dropped on it.
class VerurPackingTableController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnPlacementStart(ItemBase& item);

    engine::Ref<ItemIDMapperContainer> packItemsWithId;
    engine::Ref<ItemsContainer> container;
    engine::Ref<PlacementBase> placement;
    engine::Ref<engine::Object> spawnPos;
    engine::Ref<ItemDraggable> spawnPrefab; // has a PlacementWithinBox
};

} // namespace VidorudIvode
