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

/// How near to the player a thing is drawn. What stands lower is nearer; what is carried lies over
/// everything; in a container, that decides.
class OrderController final : public engine::Component {
public:
    static constexpr int DRAGGING_SORTING_ORDER = 32767;

    /// For a thing that rests at this point of the world.
    void SetCorrectOrder(engine::Vec2 targetPos);
    // The halves of it, which also count for things in containers.
    void SetCorrectSortingOrder(engine::Vec2 targetPos);
    void UpdateZPos(engine::Vec2 targetPos);
    static int GetSortingOrderAtY(float y);

    /// Takes the item out of its container, and out of its parent.
    void ResetOrder(ItemBase& item);
    void PrepareForPickup(ItemBase& item);

    ItemsContainer* CurrentContainer() const { return currentContainer.Get(); }
    void AddContainer(ItemsContainer* container); // the link alone

    int GetSortingOrder() const;
    void SetSortingOrder(int order);
    /// For containers that order what they hold.
    void OverrideOrder(float z, int order);
    /// From now on the order stays as it is.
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
    bool addPivotOffset = false; // for scenery whose feet are not where its object stands
    float pivotOffset = 0;
    engine::Ref<engine::SortingGroup> sortingGroup;
    engine::Ref<ItemsContainer> currentContainer;
    bool orderSet = false;
    float baseZ = 0; // under which it is listed in BaseZHolder
};

} // namespace VidorudIvode
