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

/// What a disabler switches off on an item.
ENGINE_ENUM(ItemDisableType, None, DisableInteractions, DisableClicks, DisableBoth, DisableObject, DisableDragging)

/// The root component of everything that can be touched, used or placed: a cup, a shelf, an avatar.
/// Its actions, containers and other parts are reached through it.
class ItemBase : public engine::Component {
public:
    // Identity and parts.
    ItemType GetItemType() const { return itemType; }
    ItemResourceSO* ResourceCategory() const { return resourceCategory.Get(); } // food only
    bool IsAvatar() const { return itemType == ItemType::Avatar; }
    ItemID& GetItemID(); // parsed from the object's name if there is no ItemID component
    std::string InstanceID() const;
    SavableItem* GetSavableItem() const { return savableItem.Get(); }
    OrderController* GetOrderController() const { return orderController.Get(); }
    virtual BoundsCollider* GetBoundsCollider() const { return nullptr; }
    ItemSpriteRenderersOriginal* GetItemSpriteRenderers() const; // all of its renderers

    // Actions by type, in tree order. T may be an interface.
    template <class T>
    T* GetActionOfType() const;
    template <class T>
    std::vector<T*> GetActionsOfType() const;
    template <std::derived_from<ActionBase> T>
    bool HasActionOfType() const
    {
        return GetActionOfType<T>();
    }
    /// This item and those stacked on it, stopping at items without such an action.
    template <class T>
    std::vector<ItemBase*> GetItemStackOfType()
    {
        return GetItemStack([](const ItemBase& item) { return item.HasActionOfType<T>(); });
    }
    const std::vector<engine::Ref<ActionBase>>& GetActions() const { return actions; }
    virtual void StartInteractionFromOutside(ActionBase& action) { action.StartAction(*this); }
    virtual void StopActiveInteraction(ActionBase&) {}

    // Its parent container and its own containers.
    bool IsContainer() const { return !containers.empty(); }
    const std::vector<engine::Ref<ItemsContainer>>& GetContainers() const { return containers; }
    bool HasContainer(const ItemsContainer& container) const;
    bool IsInsideContainer() const { return GetParentContainer() != nullptr; }
    ItemsContainer* GetParentContainer() const;
    bool HasItemsInsideContainer(const std::vector<engine::Ref<ItemsContainer>>& ignoredContainers = {}) const;
    /// This item and its nested contents. The item is listed once for each of its containers.
    std::vector<ItemBase*> GetAllConnectedItems();
    /// The same without duplicates.
    std::vector<ItemBase*> GetAllConnectedItemsHashSet();
    /// Makes its contents look for a new placement other than this item.
    void DropStackedItems() { DropStackedItemsForContainers(containers); }
    void DropStackedItemsForContainers(const std::vector<engine::Ref<ItemsContainer>>& from);
    void DropStackedItemsWithOffset(engine::Vec2 offset);

    // Disable states are counted per disabler: a state holds until every disabler has removed it.
    void AddDisableState(ItemDisableType type, engine::Referable& disabledByObject);
    void RemoveDisableState(ItemDisableType type, engine::Referable& disabledByObject);
    void RemoveDisableState(engine::Referable& disabledByObject);
    void AddDisableStateForAllItems(ItemDisableType type,
                                    engine::Referable& disabledByObject); // this item and its nested contents
    void RemoveDisableStateForAllItems(ItemDisableType type, engine::Referable& disabledByObject);
    bool InteractionsDisabled() const { return interactionsDisabled; }
    bool ClicksDisabled() const { return clicksDisabled; }
    bool DraggingDisabled() const { return draggingDisabled; }

    // Raised only when the state changes.
    engine::Event<> OnDisableInteractions;
    engine::Event<> OnEnableInteractions;
    engine::Event<> OnDisableDragging;
    engine::Event<> OnDisableClicks;
    engine::Event<> OnEnableClicks;
    engine::Event<> OnEnableDragging;
    engine::Event<> OnEnableObjectState;
    engine::Event<> OnDisableObjectState;

    // Dragging, scale and particles.
    virtual bool IsDragging() const { return false; }
    engine::Ref<IItemState> CurrentStateController; // while the player carries it
    void SetScale(engine::Vec2 to);
    void AnimateScale(engine::Vec2 to, float duration, engine::Ease ease, std::function<void()> onComplete = {});
    /// Blocks other scale changes until it ends.
    void AnimateScaleWithoutInterruption(engine::Vec2 to, float duration, engine::Ease ease,
                                         std::function<void()> onComplete = {});
    bool IsAnimatingScale() const;
    void ResetScale();
    void ResetRotation();
    void PlayParticles();
    void StopParticles();

    /// The avatar animations that this item offers.
    const std::vector<engine::Ref<AnimationData>>& InteractionAnimations();
    /// False when the item already lists that animation.
    bool TryAddSpecificAnimation(AnimationData& animation);

    /// Raised when a placement flight reaches its target, before the bounce.
    engine::Event<PlacementReactionData&> OnItemPlaced;
    void OnItemBeingPlaced(PlacementReactionData& reaction) { OnItemPlaced(reaction); }

    /// Destroys it at the end of the frame. Its contents are destroyed too, or look for a new placement.
    virtual void DestroyItem(bool findNewChildPlacement, bool saveToPersistentData);
    /// Destroys an item that lives on in another form, such as a garment that is put on. A gift does not return to the
    /// gift station for that, but keeps its record for a reset of the town.
    void UseUp();
    bool DestroyCallbackAdded() const { return destroyCallbackAdded; } // DestroyItem was called
    bool IsBeingDestroyed() const { return isBeingDestroyed; }
    void SetIsBeingDestroyed() { isBeingDestroyed = true; }
    engine::Event<> OnDestroyItem;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Destroyed() override;

protected:
    /// Removes all disablers.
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
    std::vector<engine::Ref<AnimationData>> allInteractionAnimations; // lazily merged from the two lists above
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
