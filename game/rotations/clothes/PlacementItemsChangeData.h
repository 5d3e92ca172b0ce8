#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

struct DropArea;

struct PlacementCollectionData {
    std::vector<std::string> itemsData; // instance ids

    void Fields(engine::FieldVisitor& f);
};

/// Remembers what the player has put on one display spot of a collection, and hands it back when the collection leaves.
class PlacementItemsChangeData final : public engine::Component, public SavableComponent<PlacementCollectionData> {
public:
    /// Moves the player's things to the floor, then forgets them.
    void DropItems(const DropArea& area, bool animate);
    /// Whatever lies on the spot now counts as shipped.
    void ResetData();

    PlacementCollectionData State() const override;
    void Restore(const PlacementCollectionData& record) override;
    ComponentState IsModified() const override { return componentState; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void StartTracking();
    void FindDefaultItems();
    bool IsTracked(const std::string& id) const;
    void OnItemPlacementStart(ItemBase& item, bool /*isRestored*/) { OnItemPlaced(item); }
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);

    engine::Ref<ItemsContainer> itemsContainer;

    PlacementCollectionData activeCollectionData;
    std::vector<std::string> defaultItems; // found at run time, since each refill gives them new ids
    ComponentState componentState = ComponentState::Unmodified;
};

} // namespace VidorudIvode
