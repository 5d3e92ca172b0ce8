#pragma once

#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/people/bar/Forward.h"
#include "game/placement/Forward.h"
#include "game/saving/Forward.h"

#include <vector>

namespace VidorudIvode {

class PlacementInLine;

/// One of the suitcase's two shelves. What lies on it travels from room to room, and takes no avatars meanwhile.
class ItemsSelectionSlot final : public engine::Component {
public:
    ItemsContainer& GetItemsContainer() const { return *itemsContainer; }
    SavableStaticContainer& GetSavableStaticContainer() const { return *savableStaticContainer; }
    engine::SortingGroup& GetSortingGroup() const { return *sortingGroup; }

    /// Fits the shelf to the suitcase area; `scale` is that of the items on it.
    void SetBoxColliderSize(float width, float height, float scale, int row);
    static void TemporaryDisableAvatarsPlacement(ItemBase& item, bool disable);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnItemPlacementStart(ItemBase& item, bool isRestored);

    engine::Ref<PlacementInLine> placement;
    engine::Ref<engine::BoxCollider> overlapInteraction; // where dragged items find the slot
    engine::Vec2 placementAreaPos;
    float widthPerHeight = 3; // of the shelf in the suitcase's picture
    engine::Ref<ItemsContainer> itemsContainer;
    engine::Ref<SavableStaticContainer> savableStaticContainer;
    engine::Ref<engine::SortingGroup> sortingGroup;
};

/// The records of the suitcase's slots, which belong to no room.
class ItemsSelectionBarData {
public:
    static void SaveData(const std::vector<SavableStaticContainer*>& slots);
    static void LoadData(const std::vector<SavableStaticContainer*>& slots);
};

/// A tap on the suitcase opens or closes it.
class ItemsContainerTouchHandler final : public engine::Component, public engine::PointerTarget {
public:
    void PointerUp(const engine::PointerEvent& event) override;
};

} // namespace VidorudIvode
