#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"
#include "game/items/ItemBase.h"
#include "game/placement/Forward.h"

#include <memory>
#include <string>
#include <vector>

namespace VidorudIvode {

/// The items on or in another item (a plate, a hand, a bag), in order of arrival. Items can hold
/// items in turn, so containers form chains up to a root container.
class ItemsContainer : public engine::Component {
public:
    ItemsContainer();
    ~ItemsContainer() override;

    ItemBase* SelfItem() const { return selfItem.Get(); }

    // Adds an item at once.
    void AddItem(ItemBase& item, bool onSceneStart = false);
    void AddItem(ItemBase& item, engine::Vec3 targetPos);
    // Adds an item that is about to fly here. It counts as contained from the start of the flight.
    void AddItemDuringPlacement(ItemBase& item, engine::Vec2 targetPos);
    void OnPlacementBeforeBounce(ItemBase& item) { OnItemPlacementBeforeBounce(item); }
    void FinishPlacementToContainer(ItemBase& item);

    /// RemoveItem raises events and leaves the item's container link set. The silent form raises none and clears it.
    void RemoveItem(ItemBase& item);
    void RemoveItemSilently(ItemBase& item);

    const std::vector<engine::Ref<ItemBase>>& GetItems() const { return items; }
    /// For loops that add or remove items.
    std::vector<engine::Ref<ItemBase>> GetItemsCopy() const { return items; }
    int GetItemsCount() const { return static_cast<int>(items.size()); }
    bool HasItemsInside() const { return !items.empty(); }
    bool ContainsItem(const ItemBase& item) const;
    bool HoldsInChain(const ItemBase& item) const; // at any depth
    /// All nested contents, each once, depth first; the container's own item comes first if included.
    std::vector<ItemBase*> GetAllItemsInside(bool includeSelf);
    void RemoveNullItems();

    using Chain = std::vector<engine::Ref<ItemsContainer>>;
    ItemsContainer* GetParentContainer() const;
    ItemsContainer* GetRootContainer();
    Chain GetChain(); // from this one up to the root

    engine::Object* GetItemsParent() const { return itemsParent.Get(); }
    bool ChangesParent() const { return !keepItemParent; }
    /// True if the container sets the draw order and depth of its items.
    bool ImplementsOrderOverrides() const { return !keepDefaultOrder; }
    /// True if each newcomer is drawn in front of the others, wherever it lies.
    virtual bool IsNewestInFront() const { return !keepDefaultOrder; }
    virtual float GetFurthestLocalZPos() const;
    bool DropAvatarsOnPlacedInOtherAvatarContainer() const { return dropAvatarsOnPlacedInOtherAvatarContainer; }

    // Disable states for all nested contents, including items added later.
    void AddDisableStateToAllItemsInside(ItemDisableType type, engine::Referable& disabledByObject);
    void RemoveDisableStateFromAllItemsInside(ItemDisableType type, engine::Referable& disabledByObject);
    // Disable states for the current contents only.
    void AddDisableStateToItemsInside(ItemDisableType type, engine::Referable& disabledByObject);
    void RemoveDisableStateFromItemsInside(ItemDisableType type, engine::Referable& disabledByObject);

    engine::Event<ItemBase&, bool> OnItemPlacementStart; // a flight begins; true if the item is being restored
    engine::Event<ItemBase&> OnItemPlacementBeforeBounce;
    engine::Event<ItemBase&> OnItemPlaced;
    engine::Event<ItemBase&, bool> OnItemPlacedViaSave;
    engine::Event<ItemBase&> OnItemRemoved;
    // Raised for this container and all nested ones.
    engine::Event<ItemBase&> OnItemPlacedToChain;
    engine::Event<ItemBase&> OnItemRemovedFromChain;
    // The same, but raised only on the root container.
    engine::Event<ItemBase&> OnItemPlacedToRootsChain;
    engine::Event<ItemBase&> OnItemRemovedFromRootsChain;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void SwitchedOn() override;
    void Started() override;
    void SwitchedOff() override;

protected:
    virtual int GetSortingOrder(const ItemBase& item, engine::Vec3 targetPos, bool onSceneStart) const;
    virtual float GetZPos(const ItemBase& item, engine::Vec3 targetPos, bool onSceneStart) const;
    bool StacksInFront() const { return stackInFront; }

private:
    struct DisableState {
        engine::Ref<engine::Referable> by;
        ItemDisableType type;
    };

    void FollowDestruction();
    void OnItemDestroy(ItemBase& item);
    void TakeInFirstItems();
    void AddItemInternal(ItemBase& item, engine::Vec3 targetPos, bool invokePlacedEvent, bool onSceneStart);
    void TellPlaced(ItemBase& item, bool onSceneStart);
    void CollectInside(std::vector<ItemBase*>& all) const;
    void ApplyOrderOverridesToItem(ItemBase& item, engine::Vec3 targetPos, bool onSceneStart);
    int IndexOf(const ItemBase& item) const;
    void DisableNewItem(ItemBase& item);

    engine::Ref<engine::Object> itemsParent;
    bool stackInFront = false; // its items are drawn in front of it, and are touched first
    bool keepItemParent = false;
    bool keepDefaultOrder = false;
    bool changeItemSortingLayer = false;
    std::string targetLayer;
    bool increasePriorityOverSelf = false; // its items outrank the receivers listed next as drop targets
    std::vector<engine::Ref<OverlapInteraction>> prioritizeOverOverlaps;
    std::vector<engine::Ref<ItemBase>> items;
    bool dropAvatarsOnPlacedInOtherAvatarContainer = true;
    engine::Ref<ItemBase> selfItem;

    bool followsDestruction = false;
    std::unique_ptr<OverlapPriorityController> overlapPriorityController;
    std::vector<DisableState> internalDisableStates; // also applied to items added later
};

} // namespace VidorudIvode
