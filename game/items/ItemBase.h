#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Dictionary.h"
#include "engine/time/Ease.h"
#include "game/items/IItemState.h"
#include "game/items/actions/ActionBase.h"
#include "game/placement/Forward.h"

#include <functional>
#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationData;
class AnimationSet;
class ItemResourceSO;
class ItemSpriteRenderersOriginal;
class SavableItem;

ENGINE_ENUM(ItemType, None = -1, Default = 0, Food = 1, Avatar = 2, Pet = 3, WhippedCream = 4, StylingItem = 5,
            PackagedFood = 7)

/// What an item cannot do while someone holds this against it.
ENGINE_ENUM(ItemDisableType, None, DisableInteractions, DisableClicks, DisableBoth, DisableObject, DisableDragging)

/// The root of every thing that can be touched, used or put somewhere: a cup, a shelf, a person.
/// Everyone reaches its parts through it.
class ItemBase : public engine::Component {
public:
    // What it is.
    ItemType GetItemType() const { return itemType; }
    ItemResourceSO* ResourceCategory() const { return resourceCategory.Get(); } // of food
    bool IsAvatar() const { return itemType == ItemType::Avatar; }
    ItemID& GetItemID(); // made from the object's name when it has none
    std::string InstanceID() const;
    SavableItem* GetSavableItem() const { return savableItem.Get(); }
    OrderController* GetOrderController() const { return orderController.Get(); }
    virtual BoundsCollider* GetBoundsCollider() const { return nullptr; }
    ItemSpriteRenderersOriginal* GetItemSpriteRenderers() const; // all that shows it

    // What it does: its first action of a type, in the order of the tree. T may be an interface.
    template <class T>
    T* GetActionOfType() const;
    template <class T>
    std::vector<T*> GetActionsOfType() const;
    /// False for an interface, also when some action has it.
    template <class T>
    bool HasActionOfType() const
    {
        return std::derived_from<T, ActionBase> && GetActionOfType<T>();
    }
    /// It and what stands on it, up to what lacks such an action.
    template <class T>
    std::vector<ItemBase*> GetItemStackOfType()
    {
        return GetItemStack([](const ItemBase& item) { return item.HasActionOfType<T>(); });
    }
    const std::vector<engine::Ref<ActionBase>>& GetActions() const { return actions; }
    virtual void StartInteractionFromOutside(ActionBase& action) { action.StartAction(*this); }
    virtual void StopActiveInteraction(ActionBase&) {}

    // What it lies in, and what lies in it.
    bool IsContainer() const { return !containers.empty(); }
    const std::vector<engine::Ref<ItemsContainer>>& GetContainers() const { return containers; }
    bool HasContainer(const ItemsContainer& container) const;
    bool IsInsideContainer() const { return GetParentContainer() != nullptr; }
    ItemsContainer* GetParentContainer() const;
    bool HasItemsInsideContainer(const std::vector<engine::Ref<ItemsContainer>>& ignoredContainers = {}) const;
    /// It and all that it holds, once for each of its containers.
    std::vector<ItemBase*> GetAllConnectedItems();
    /// The same, each once.
    std::vector<ItemBase*> GetAllConnectedItemsHashSet();
    /// What lies in it looks for another place, and does not find this one.
    void DropStackedItems() { DropStackedItemsForContainers(containers); }
    void DropStackedItemsForContainers(const std::vector<engine::Ref<ItemsContainer>>& from);
    void DropStackedItemsWithOffset(engine::Vec2 offset);

    // Whoever disables it for some reason lifts that reason again; it holds until all have.
    void AddDisableState(ItemDisableType type, engine::Referable& disabledByObject);
    void RemoveDisableState(ItemDisableType type, engine::Referable& disabledByObject);
    void RemoveDisableState(engine::Referable& disabledByObject);
    void AddDisableStateForAllItems(ItemDisableType type, engine::Referable& disabledByObject); // it and what it holds
    void RemoveDisableStateForAllItems(ItemDisableType type, engine::Referable& disabledByObject);
    bool InteractionsDisabled() const { return interactionsDisabled; }
    bool ClicksDisabled() const { return clicksDisabled; }
    bool DraggingDisabled() const { return draggingDisabled; }

    // Told only of real changes.
    engine::Event<> OnDisableInteractions;
    engine::Event<> OnEnableInteractions;
    engine::Event<> OnDisableDragging;
    engine::Event<> OnDisableClicks;
    engine::Event<> OnEnableClicks;
    engine::Event<> OnEnableDragging;
    engine::Event<> OnEnableObjectState;
    engine::Event<> OnDisableObjectState;

    // How it moves and looks.
    virtual bool IsDragging() const { return false; }
    engine::Ref<IItemState> CurrentStateController; // while the player carries it
    void SetScale(engine::Vec2 to);
    void AnimateScale(engine::Vec2 to, float duration, engine::Ease ease, std::function<void()> onComplete = {});
    /// Until its end nobody else changes the scale.
    void AnimateScaleWithoutInterruption(engine::Vec2 to, float duration, engine::Ease ease,
                                         std::function<void()> onComplete = {});
    bool IsAnimatingScale() const;
    void ResetScale();
    void ResetRotation();
    void PlayParticles();
    void StopParticles();

    /// What people can do with it.
    const std::vector<engine::Ref<AnimationData>>& InteractionAnimations();
    /// False when it offers that one by itself already.
    bool TryAddSpecificAnimation(AnimationData& animation);

    /// A placement has brought it to its target, and lets it bounce next.
    engine::Event<PlacementReactionData&> OnItemPlaced;
    void OnItemBeingPlaced(PlacementReactionData& reaction) { OnItemPlaced(reaction); }

    /// Gone at the end of the frame. What lies in it goes with it, or finds a new place.
    virtual void DestroyItem(bool findNewChildPlacement, bool saveToPersistentData);
    bool DestroyCallbackAdded() const { return destroyCallbackAdded; } // DestroyItem was called
    bool IsBeingDestroyed() const { return isBeingDestroyed; }
    void SetIsBeingDestroyed() { isBeingDestroyed = true; }
    engine::Event<> OnDestroyItem;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Destroyed() override;

protected:
    /// Forgets everyone who disables it.
    void ClearDisableStates();

    virtual void DisableObject();
    virtual void EnableObject();
    virtual void DisableInteractions();
    virtual void EnableInteractions();
    virtual void DisableClicks();
    virtual void EnableClicks();
    virtual void DisableDragging();
    virtual void EnableDragging();

private:
    std::vector<ItemBase*> GetItemStack(bool (*belongs)(const ItemBase&));
    void CheckResourceCategory() const;
    void FillInteractionAnimations();
    void RemoveDisabler(ItemDisableType type, engine::Referable& disabledByObject);
    bool IsDisabledFor(ItemDisableType type) const;
    void UpdateDisableState();

    ItemType itemType = ItemType::Default;
    engine::Ref<ItemResourceSO> resourceCategory;
    engine::Ref<SavableItem> savableItem;
    engine::Ref<OrderController> orderController;
    engine::Ref<ItemID> itemID;
    std::vector<engine::Ref<AnimationSet>> animationSets;
    std::vector<engine::Ref<AnimationData>> specificInteractionAnimations;
    std::vector<engine::Ref<AnimationData>> allInteractionAnimations; // worked out from the two when first asked for
    std::vector<engine::Ref<ActionBase>> actions;
    std::vector<engine::Ref<ItemsContainer>> containers;

    bool isBeingDestroyed = false;
    bool destroyCallbackAdded = false;
    bool interactionsDisabled = false;
    bool clicksDisabled = false;
    bool draggingDisabled = false;
    bool blockScaleChanges = false;
    int scaleTweenId = -1;
    engine::Dictionary<ItemDisableType, std::vector<engine::Ref<engine::Referable>>> currentDisableStates;
};

template <class T>
T* ItemBase::GetActionOfType() const
{
    for (const engine::Ref<ActionBase>& action : actions)
        if (action)
            if (T* wanted = action->As<T>())
                return wanted;
    return nullptr;
}

template <class T>
std::vector<T*> ItemBase::GetActionsOfType() const
{
    std::vector<T*> found;
    for (const engine::Ref<ActionBase>& action : actions)
        if (action)
            if (T* wanted = action->As<T>())
                found.push_back(wanted);
    return found;
}

} // namespace VidorudIvode
