#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <string>

namespace engine {
class SortingGroup;
}

namespace VidorudIvode {

/// Sets an item's draw order. Lower on screen is in front; a dragged item is in front of everything; a container may
/// override the order.
class OrderController final : public engine::Component {
public:
    static constexpr int DRAGGING_SORTING_ORDER = 32767;

    /// Sets z and sorting order for an item resting at this world position.
    void SetCorrectOrder(engine::Vec2 targetPos);
    /// The same for a saved position, whose z tells the order among items at the same height.
    void RestoreOrder(engine::Vec3 savedPosition);
    // The two steps of SetCorrectOrder. Unlike it, they also apply to items in containers.
    void SetCorrectSortingOrder(engine::Vec2 targetPos);
    void UpdateZPos(engine::Vec2 targetPos);
    static int GetSortingOrderAtY(float y);

    /// Removes the item from its container and unparents it.
    void ResetOrder(ItemBase& item);
    void PrepareForPickup(ItemBase& item);

    ItemsContainer* CurrentContainer() const { return currentContainer.Get(); }
    void AddContainer(ItemsContainer* container); // only sets the link

    int GetSortingOrder() const;
    void SetSortingOrder(int order);
    /// For containers that set the order of their items.
    void OverrideOrder(float z, int order);
    /// While on, SetCorrectOrder and SetSortingOrder do nothing.
    void SetOverrideOrder(bool on) { overrideSortingOrder = on; }
    void AddZOffsetByIncrement(int count);

    int GetSortingLayerID() const;
    void SetLayer(const std::string& name);
    void SetLayerToDefault();
    void SetSortAtRoot(bool on);
    void SetSortingGroupActiveState(bool on);

    engine::Event<int> OnOrderChanged;
    engine::Event<ItemsContainer*> OnCurrentContainerChanged;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    bool HasOrderOverrides() const;
    engine::Vec2 WithPivot(engine::Vec2 targetPos) const;

    bool overrideSortingOrder = false;
    bool overrideDefaultLayer = false;
    std::string overrideLayerName;
    bool addPivotOffset = false; // for scenery whose base is not at its object's position
    float pivotOffset = 0;
    engine::Ref<engine::SortingGroup> sortingGroup;
    engine::Ref<ItemsContainer> currentContainer;
    bool orderSet = false;
    float baseZ = 0; // its key in BaseZHolder
};

} // namespace VidorudIvode
