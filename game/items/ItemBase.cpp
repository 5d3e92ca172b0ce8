/*
 * Implements the parts shared by all items: wiring of components, queries over nested containers,
 * scale tweens, the merged animation list and destruction. Validate collects the actions and
 * containers that the queries and particle calls later walk through. Containers hold further
 * items, so the stack and connected-item queries work on a tree with this item at its root.
 * DestroyItem marks and disables the item before handing its object to the engine, and Destroyed
 * then tells the listeners.
 */
#include "game/items/ItemBase.h"

#include "engine/core/Lists.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/food/ItemResourceSO.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemEvents.h"
#include "game/items/ItemID.h"
#include "game/items/looks/IParticlePlayable.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/items/looks/OrderController.h"
#include "game/lights/LightsUtility.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

void ItemBase::Fields(engine::FieldVisitor& f)
{
    // The strings are the names reflection uses, and they need not match the members: "ItemType"
    // stands for itemType. Renaming a member does not require changing its string. Runtime state
    // such as the disable flags is exposed through getters only.
    f("ItemType", itemType);
    f("resourceCategory", resourceCategory);
    f("savableItem", savableItem);
    f("orderController", orderController);
    f("itemID", itemID);
    f("animationSets", animationSets);
    f("specificInteractionAnimations", specificInteractionAnimations);
    f("actions", actions);
    f("containers", containers);
    f("OnDisableInteractions", OnDisableInteractions);
    f("OnEnableInteractions", OnEnableInteractions);
    f("OnDisableDragging", OnDisableDragging);
    f("OnDisableClicks", OnDisableClicks);
    f("OnEnableClicks", OnEnableClicks);
    f("OnEnableDragging", OnEnableDragging);
    f("OnEnableObjectState", OnEnableObjectState);
    f("OnDisableObjectState", OnDisableObjectState);
    f("OnItemPlaced", OnItemPlaced);
    f("OnDestroyItem", OnDestroyItem);
    f.Getter("IsDragging", this, &ItemBase::IsDragging);
    f.Getter("InteractionsDisabled", this, &ItemBase::InteractionsDisabled);
    f.Getter("ClicksDisabled", this, &ItemBase::ClicksDisabled);
    f.Getter("DraggingDisabled", this, &ItemBase::DraggingDisabled);
    f.Getter("GetParentContainer", this, &ItemBase::GetParentContainer);
}

void ItemBase::Validate()
{
    // Both lists are rebuilt on each validation, so manual edits to them are lost. The single
    // references below are looked up only while empty, which keeps one that was assigned by hand.
    actions = AutoSerializerItems::GetAllComponents<ActionBase>(GetObject());
    containers = AutoSerializerItems::GetAllComponents<ItemsContainer>(GetObject());
    if (!savableItem)
        savableItem = Get<SavableItem>();
    if (!orderController)
        orderController = Get<OrderController>();
    if (!itemID)
        itemID = Get<ItemID>();
    CheckResourceCategory();
}

void ItemBase::CheckResourceCategory() const
{
    // The category must be set exactly when the item is food. A mismatch in either direction is
    // logged, and the fields stay as they are.
    if (itemType == ItemType::Food && !resourceCategory)
        engine::LogError("[{}] 'resourceCategory' value is needed for food items!", Name());
    if (itemType != ItemType::Food && resourceCategory)
        engine::LogError("[{}] Clear 'resourceCategory' value, as item is no longer food!", Name());
}

void ItemBase::Created() { LightsSystem::LightsUtility::SetupLitItem(GetObject()); }

void ItemBase::Destroyed()
{
    // Items that go because their scene is unloading are not reported to ItemEvents. The item's
    // own OnDestroyItem is raised in both cases.
    if (ItemEvents* events = ItemEvents::Instance(); events && GetScene().IsLoaded())
        events->OnItemDestroy(*this);
    OnDestroyItem();
}

ItemID& ItemBase::GetItemID()
{
    // The first call may add a component to the object, so this getter is not const. Later calls
    // return the stored one.
    if (!itemID) {
        itemID = GetObject().Add<ItemID>();
        itemID->InitializeFromOutside();
    }
    return *itemID;
}

ItemSpriteRenderersOriginal* ItemBase::GetItemSpriteRenderers() const { return Get<ItemSpriteRenderersOriginal>(); }

std::string ItemBase::InstanceID() const { return savableItem ? savableItem->InstanceID() : std::string(); }

// Containers

bool ItemBase::HasContainer(const ItemsContainer& container) const
{
    return std::ranges::find(containers, &container, &Ref<ItemsContainer>::Get) != containers.end();
}

ItemsContainer* ItemBase::GetParentContainer() const
{
    // The order controller is the one that knows the parent. An item without it counts as being
    // outside any container.
    return orderController ? orderController->CurrentContainer() : nullptr;
}

bool ItemBase::HasItemsInsideContainer(const std::vector<Ref<ItemsContainer>>& ignoredContainers) const
{
    // One filled container that is not on the ignored list is enough for true.
    return std::ranges::any_of(containers, [&](const Ref<ItemsContainer>& container) {
        return container->HasItemsInside() &&
               std::ranges::find(ignoredContainers, container) == ignoredContainers.end();
    });
}

std::vector<ItemBase*> ItemBase::GetAllConnectedItems()
{
    if (!IsContainer())
        return {this};
    std::vector<ItemBase*> all;
    // Each container's list includes this item. A shelf with two containers, one holding a cup and
    // the other a plate, gives four entries, with the shelf twice; GetAllConnectedItemsHashSet
    // gives three.
    for (const Ref<ItemsContainer>& container : containers)
        std::ranges::copy(container->GetAllItemsInside(true), std::back_inserter(all));
    return all;
}

std::vector<ItemBase*> ItemBase::GetAllConnectedItemsHashSet()
{
    std::vector<ItemBase*> unique;
    for (ItemBase* item : GetAllConnectedItems())
        engine::AddOnce(unique, item);
    return unique;
}

std::vector<ItemBase*> ItemBase::GetItemStack(bool (*belongs)(const ItemBase&))
{
    // A failing item cuts off its whole branch. If A passes, B on A fails and C on B would pass,
    // the result is A alone.
    if (!belongs(*this))
        return {};
    std::vector<ItemBase*> stack{this};
    for (const Ref<ItemsContainer>& container : containers)
        for (const Ref<ItemBase>& item : container->GetItems())
            if (item)
                std::ranges::copy(item->GetItemStack(belongs), std::back_inserter(stack));
    return stack;
}

void ItemBase::DropStackedItemsForContainers(const std::vector<Ref<ItemsContainer>>& from)
{
    // While the contents search, this item is disabled for interactions, which is what keeps them
    // from choosing it again. The item's own object is the disabler, so the removal at the end
    // leaves other objects' disable states in force.
    AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    // A placement can take the item out of the container, so the loop runs over a copy of its
    // list.
    for (const Ref<ItemsContainer>& container : from)
        for (const Ref<ItemBase>& item : container->GetItemsCopy())
            if (auto* draggable = item ? item->As<ItemDraggable>() : nullptr) {
                AnimationControllerExtensions::StopPlacementPoses(*draggable);
                draggable->FindNewPlacement();
            }
    RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
}

void ItemBase::DropStackedItemsWithOffset(engine::Vec2 offset)
{
    // DropItemWithOffset subtracts the offset, so a positive y moves the contents down. Items that
    // are not draggable stay where they are.
    for (const Ref<ItemsContainer>& container : containers)
        for (const Ref<ItemBase>& item : container->GetItemsCopy())
            if (auto* draggable = item ? item->As<ItemDraggable>() : nullptr)
                draggable->DropItemWithOffset(offset);
}

// Scale, rotation, particles

void ItemBase::SetScale(engine::Vec2 to)
{
    // The request is dropped, not postponed, while an uninterruptible animation runs.
    if (!blockScaleChanges)
        TransformExtensions::SetScale(GetTransform(), {to, 1});
}

void ItemBase::AnimateScale(engine::Vec2 to, float duration, engine::Ease ease, std::function<void()> onComplete)
{
    if (!blockScaleChanges)
        Tween::Cancel(scaleTweenId);
    scaleTweenId = Tween::Scale(*this, {to, 1}, duration).Ease(ease).OnComplete(std::move(onComplete));
}

void ItemBase::AnimateScaleWithoutInterruption(engine::Vec2 to, float duration, engine::Ease ease,
                                               std::function<void()> onComplete)
{
    blockScaleChanges = true;
    // The caller's callback runs before the block is lifted, so a SetScale made inside it is
    // ignored.
    AnimateScale(to, duration, ease, [this, onComplete = std::move(onComplete)] {
        if (onComplete)
            onComplete();
        blockScaleChanges = false;
    });
}

bool ItemBase::IsAnimatingScale() const { return Tween::IsRunning(scaleTweenId); }

void ItemBase::ResetScale()
{
    if (!blockScaleChanges)
        Tween::Cancel(scaleTweenId);
    GetTransform().SetLocalScale({1, 1, 1});
}

void ItemBase::ResetRotation() { GetTransform().SetLocalAngles({}); }

void ItemBase::PlayParticles()
{
    // Any action that implements the interface takes part, whatever else it does. Items without
    // such an action do nothing here.
    for (IParticlePlayable* action : GetActionsOfType<IParticlePlayable>())
        action->PlayParticles();
}

void ItemBase::StopParticles()
{
    for (IParticlePlayable* action : GetActionsOfType<IParticlePlayable>())
        action->StopParticles();
}

// Animations

const std::vector<Ref<AnimationData>>& ItemBase::InteractionAnimations()
{
    // An empty list means "not built yet", so an item that offers no animations repeats the merge
    // on each call. The returned reference is to the cached list itself, which
    // TryAddSpecificAnimation clears and refills; do not hold iterators across that call.
    if (allInteractionAnimations.empty())
        FillInteractionAnimations();
    return allInteractionAnimations;
}

bool ItemBase::TryAddSpecificAnimation(AnimationData& animation)
{
    // Only the item's own list is checked. An animation that is known from a set alone is still
    // added and gives true.
    if (std::ranges::find(specificInteractionAnimations, &animation, &Ref<AnimationData>::Get) !=
        specificInteractionAnimations.end())
        return false;
    specificInteractionAnimations.emplace_back(animation);
    // The merged list may already have been built, and it would lack the new animation until
    // refilled.
    FillInteractionAnimations();
    return true;
}

void ItemBase::FillInteractionAnimations()
{
    allInteractionAnimations.clear();
    const auto add = [&](const std::vector<Ref<AnimationData>>& animations) {
        for (const Ref<AnimationData>& animation : animations)
            if (animation)
                engine::AddOnce(allInteractionAnimations, animation);
    };
    // Specific animations go in first, and duplicates are skipped. Specific A with the sets {A, B}
    // and {B, C} gives A, B, C.
    add(specificInteractionAnimations);
    for (const Ref<AnimationSet>& set : animationSets)
        if (set)
            add(set->Animations);
}

// Destruction

void ItemBase::DestroyItem(bool /*findNewChildPlacement*/, bool saveToPersistentData)
{
    Log::MessageFormat(LogArea::Item, "DESTROY [{0}]", Name());
    // The tween works on this item, and its completion callback may capture it, so it is stopped
    // before the object goes.
    Tween::Cancel(scaleTweenId);
    if (saveToPersistentData && savableItem)
        savableItem->DeleteRecord();
    // Set before DisableInteractions raises its event, so listeners that add or remove a disable
    // state in response cannot switch interactions back on.
    destroyCallbackAdded = true;
    DisableInteractions();
    if (savableItem)
        SavableItemLoader::RemoveItemFromList(*savableItem);
    isBeingDestroyed = true;
    // The object lasts until the end of the frame. ItemDraggable::DestroyItem relies on this when
    // it goes through the containers after calling the base version.
    engine::Destroy(GetObject());
}

void ItemBase::UseUp()
{
    // DestroyItem sets this flag only near its end. Setting it here lets code that runs during the
    // destruction already see it.
    SetIsBeingDestroyed();
    // The record is deleted for a savable item that is not persistent. A persistent item keeps its
    // record, and one without a savable part has none to delete. The contents are asked to find a
    // new placement.
    DestroyItem(true, savableItem && !PersistentItemsData::IsItemPersistent(savableItem->OriginalID()));
}

} // namespace VidorudIvode
