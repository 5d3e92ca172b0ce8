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

/// The things that lie on or in an item, in the order in which they came: on a plate, in a hand, in
/// a bag. Since those may hold others again, containers form chains up to a root.
class ItemsContainer : public engine::Component {
public:
    ItemsContainer();
    ~ItemsContainer() override;

    ItemBase* SelfItem() const { return selfItem.Get(); }

    // A thing that is there at once,
    void AddItem(ItemBase& item, bool onSceneStart = false);
    void AddItem(ItemBase& item, engine::Vec3 targetPos);
    // or that first flies there: it belongs to the container from the start of its flight.
    void AddItemDuringPlacement(ItemBase& item, engine::Vec2 targetPos);
    void OnPlacementBeforeBounce(ItemBase& item) { OnItemPlacementBeforeBounce(item); }
    void FinishPlacementToContainer(ItemBase& item);

    /// The item keeps its link to the container: that is for the caller to end.
    void RemoveItem(ItemBase& item);
    void RemoveItemSilently(ItemBase& item);

    const std::vector<engine::Ref<ItemBase>>& GetItems() const { return items; }
    /// To walk over while things come and go.
    std::vector<engine::Ref<ItemBase>> GetItemsCopy() const { return items; }
    int GetItemsCount() const { return static_cast<int>(items.size()); }
    bool HasItemsInside() const { return !items.empty(); }
    bool ContainsItem(const ItemBase& item) const;
    bool HoldsInChain(const ItemBase& item) const; // at any depth
    /// However deep, each once: its own item, then one thing and all in it after the other.
    std::vector<ItemBase*> GetAllItemsInside(bool includeSelf);
    void RemoveNullItems();

    ItemsContainer* GetParentContainer() const;
    ItemsContainer* GetRootContainer();

    engine::Object* GetItemsParent() const { return itemsParent.Get(); }
    bool ChangesParent() const { return !keepItemParent; }
    /// It says itself how near its things are drawn.
    bool ImplementsOrderOverrides() const { return !keepDefaultOrder; }
    virtual float GetFurthestLocalZPos() const;
    bool DropAvatarsOnPlacedInOtherAvatarContainer() const { return dropAvatarsOnPlacedInOtherAvatarContainer; }

    // For all that lies in it, however deep, now and later,
    void AddDisableStateToAllItemsInside(ItemDisableType type, engine::Referable& disabledByObject);
    void RemoveDisableStateFromAllItemsInside(ItemDisableType type, engine::Referable& disabledByObject);
    // or just for what lies in it now.
    void AddDisableStateToItemsInside(ItemDisableType type, engine::Referable& disabledByObject);
    void RemoveDisableStateFromItemsInside(ItemDisableType type, engine::Referable& disabledByObject);

    engine::Event<ItemBase&, bool> OnItemPlacementStart; // on its way; true: it was there from the scene's start
    engine::Event<ItemBase&> OnItemPlacementBeforeBounce;
    engine::Event<ItemBase&> OnItemPlaced;
    engine::Event<ItemBase&, bool> OnItemPlacedViaSave;
    engine::Event<ItemBase&> OnItemRemoved;
    // Into this container or any below it:
    engine::Event<ItemBase&> OnItemPlacedToChain;
    engine::Event<ItemBase&> OnItemRemovedFromChain;
    // the same, told by the root alone.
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
    using Chain = std::vector<engine::Ref<ItemsContainer>>;
    struct DisableState {
        engine::Ref<engine::Referable> by;
        ItemDisableType type;
    };

    void FollowDestruction();
    void OnItemDestroy(ItemBase& item);
    void TakeInFirstItems();
    void AddItemInternal(ItemBase& item, engine::Vec3 targetPos, bool invokePlacedEvent, bool onSceneStart);
    void TellPlaced(ItemBase& item, bool onSceneStart);
    Chain GetChain(); // from this one up to the root
    void CollectInside(std::vector<ItemBase*>& all) const;
    void ApplyOrderOverridesToItem(ItemBase& item, engine::Vec3 targetPos, bool onSceneStart);
    int IndexOf(const ItemBase& item) const;
    void DisableNewItem(ItemBase& item);

    engine::Ref<engine::Object> itemsParent;
    bool stackInFront = false; // its things are drawn before it, and fingers find them first
    bool keepItemParent = false;
    bool keepDefaultOrder = false;
    bool changeItemSortingLayer = false;
    std::string targetLayer;
    bool increasePriorityOverSelf = false; // what stands here goes before the overlaps listed next
    std::vector<engine::Ref<OverlapInteraction>> prioritizeOverOverlaps;
    std::vector<engine::Ref<ItemBase>> items;
    bool dropAvatarsOnPlacedInOtherAvatarContainer = true;
    engine::Ref<ItemBase> selfItem;

    bool followsDestruction = false;
    std::unique_ptr<OverlapPriorityController> overlapPriorityController;
    std::vector<DisableState> internalDisableStates; // for what comes later, too
};

} // namespace VidorudIvode
