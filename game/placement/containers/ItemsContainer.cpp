/*
 * Keeps an ordered list of items and reports changes to its own listeners and to those of the
 * containers around it. Additions pass through AddItemInternal, which prepares and lists the item;
 * the placed events follow at once or later, through FinishPlacementToContainer. Handlers may
 * remove the item at any point, so the steps keep asking ContainsItem. GetChain walks outwards
 * through selfItem to find whom to tell, while CollectInside walks inwards through nested
 * containers. The position in the list decides draw order and depth, so the order of items
 * matters.
 */
#include "game/placement/containers/ItemsContainer.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemEvents.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/looks/OrderController.h"
#include "game/people/reactions/ActionMatchAvatarDirection.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/OverlapPriorityController.h"

#include <algorithm>

using engine::Ref;
using engine::Vec3;

namespace VidorudIvode {

ItemsContainer::ItemsContainer() = default;
ItemsContainer::~ItemsContainer() = default;

void ItemsContainer::Fields(engine::FieldVisitor& f)
{
    f("itemsParent", itemsParent);
    f("stackInFront", stackInFront);
    f("keepItemParent", keepItemParent);
    f("keepDefaultOrder", keepDefaultOrder);
    f("changeItemSortingLayer", changeItemSortingLayer);
    f("targetLayer", targetLayer);
    f("increasePriorityOverSelf", increasePriorityOverSelf);
    f("prioritizeOverOverlaps", prioritizeOverOverlaps);
    f("items", items);
    f("dropAvatarsOnPlacedInOtherAvatarContainer", dropAvatarsOnPlacedInOtherAvatarContainer);
    f("selfItem", selfItem);
    f("OnItemPlacementStart", OnItemPlacementStart);
    f("OnItemPlacementBeforeBounce", OnItemPlacementBeforeBounce);
    f("OnItemPlaced", OnItemPlaced);
    f("OnItemPlacedViaSave", OnItemPlacedViaSave);
    f("OnItemPlacedToRootsChain", OnItemPlacedToRootsChain);
    f("OnItemPlacedToChain", OnItemPlacedToChain);
    f("OnItemRemoved", OnItemRemoved);
    f("OnItemRemovedFromRootsChain", OnItemRemovedFromRootsChain);
    f("OnItemRemovedFromChain", OnItemRemovedFromChain);
}

void ItemsContainer::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
}

void ItemsContainer::Created()
{
    if (increasePriorityOverSelf)
        overlapPriorityController = std::make_unique<OverlapPriorityController>(*this, prioritizeOverOverlaps);
    // Empty references go first, since CollectInside logs an error for each one it meets.
    RemoveNullItems();
    FollowDestruction();
    // AddItemInternal moves items under itemsParent unless keepItemParent is set, so one of the
    // two is needed.
    if (!keepItemParent && !itemsParent)
        engine::LogError("{} - itemsParent ref is missing!", selfItem ? selfItem->Name() : Name());
}

void ItemsContainer::SwitchedOn() { FollowDestruction(); }

void ItemsContainer::SwitchedOff()
{
    // The events object may already be gone at this point. The flag is cleared either way, so that
    // switching on subscribes again.
    if (ItemEvents* events = ItemEvents::Instance(); events && followsDestruction)
        events->OnItemDestroy.Remove(this, &ItemsContainer::OnItemDestroy);
    followsDestruction = false;
}

void ItemsContainer::Started()
{
    FollowDestruction();
    TakeInFirstItems();
}

// Called on creation, on switching on and at the start, because ItemEvents may not exist at the
// earlier calls. The flag keeps the subscription single.
void ItemsContainer::FollowDestruction()
{
    ItemEvents* events = ItemEvents::Instance();
    if (followsDestruction || !events)
        return;
    events->OnItemDestroy.Add(this, &ItemsContainer::OnItemDestroy);
    followsDestruction = true;
}

void ItemsContainer::OnItemDestroy(ItemBase& item)
{
    // The event comes from the shared ItemEvents and can concern an item held elsewhere.
    if (ContainsItem(item))
        RemoveItem(item);
}

/// Adds the items that the scene lists here or parents here, as if they were restored from a save.
void ItemsContainer::TakeInFirstItems()
{
    // A copy, because the loop below takes entries out of items and adds them again.
    std::vector<Ref<ItemBase>> first = items;
    if (itemsParent)
        for (const engine::Object* child : itemsParent->Children())
            if (ItemBase* item = child->Get<ItemBase>(); item && !item->IsInsideContainer() && !ContainsItem(*item))
                first.emplace_back(item);
    // The container check is repeated here, as handlers called for one item may have placed a
    // later one.
    for (const Ref<ItemBase>& item : first)
        if (item && !item->IsInsideContainer()) {
            // A listed item must leave the list first, or AddItemInternal would reject it as a
            // duplicate.
            std::erase(items, item);
            AddItemInternal(*item, GetTransform().ToLocal(item->GetTransform().Position()), true, true);
        }
}

// Adding

void ItemsContainer::AddItem(ItemBase& item, bool onSceneStart)
{
    AddItemInternal(item, item.GetTransform().Position(), true, onSceneStart);
}

void ItemsContainer::AddItem(ItemBase& item, Vec3 targetPos) { AddItemInternal(item, targetPos, true, false); }

// Lists the item and raises only the start event. The caller has to call
// FinishPlacementToContainer once the item has arrived, or the placed events are never sent.
void ItemsContainer::AddItemDuringPlacement(ItemBase& item, engine::Vec2 targetPos)
{
    AddItemInternal(item, targetPos, false, false);
}

void ItemsContainer::AddItemInternal(ItemBase& item, Vec3 targetPos, bool invokePlacedEvent, bool onSceneStart)
{
    // A duplicate is turned away before anything about the item has been changed.
    if (ContainsItem(item))
        return engine::LogError("[{}] is being added twice to [{}]!", item.Name(), Name());
    if (auto* turning = item.GetActionOfType<ActionFullyRotate>())
        turning->ApplyActiveRotation();
    item.GetOrderController()->AddContainer(this);
    if (changeItemSortingLayer)
        item.GetOrderController()->SetLayer(targetLayer);
    if (!keepItemParent)
        item.GetObject().SetParent(itemsParent.Get());
    item.ResetRotation();
    // Must come before the events: handlers and TellPlaced take an item that is not listed for one
    // that has been removed.
    items.emplace_back(item);
    // A handler of any of these events may send the item away or destroy it.
    OnItemPlacementStart(item, onSceneStart);
    if (invokePlacedEvent)
        TellPlaced(item, onSceneStart);
    // An item that a handler has sent elsewhere must not have its new order overwritten from here.
    if (ContainsItem(item))
        ApplyOrderOverridesToItem(item, targetPos, onSceneStart);
}

void ItemsContainer::FinishPlacementToContainer(ItemBase& item) { TellPlaced(item, false); }

/// Stops as soon as the item has been removed, so that no placed event follows its removed event.
void ItemsContainer::TellPlaced(ItemBase& item, bool onSceneStart)
{
    if (ContainsItem(item))
        OnItemPlaced(item);
    if (ContainsItem(item))
        OnItemPlacedViaSave(item, onSceneStart);

    // The chain is fixed before its events go out, but a handler can still move a container in it.
    // The loop therefore tells only those that still have the same root: if a handler takes a box
    // out of a cupboard, the cupboard is no longer told of an item in the box.
    const Chain chain = GetChain();
    const Ref<ItemsContainer> root = chain.back();
    if (ContainsItem(item))
        root->OnItemPlacedToRootsChain(item);
    for (const Ref<ItemsContainer>& container : chain)
        if (container && container->GetRootContainer() == root.Get() && ContainsItem(item))
            container->OnItemPlacedToChain(item);
}

// Removing

void ItemsContainer::RemoveItem(ItemBase& item)
{
    // Taken off the list before any event, so handlers that count the contents, as the scales do,
    // already get the lower number.
    std::erase(items, &item);
    OnItemRemoved(item);
    if (OrderController* order = item.GetOrderController()) // a destroyed item may have lost it
        order->SetLayerToDefault();
    const Chain chain = GetChain();
    chain.back()->OnItemRemovedFromRootsChain(item);
    for (const Ref<ItemsContainer>& container : chain)
        if (container)
            container->OnItemRemovedFromChain(item);
    // The items behind the gap have moved up, so order and depth are set again for all that
    // remain. Removing index 1 of four turns indices 2 and 3 into 1 and 2.
    for (const Ref<ItemBase>& left : GetItemsCopy())
        if (left)
            ApplyOrderOverridesToItem(*left, left->GetTransform().Position(), false);
}

// Raises no event, so listeners that count items are not told, and the remaining items keep the
// order they had. It does clear the item's link to this container and its avatar placeholder.
void ItemsContainer::RemoveItemSilently(ItemBase& item)
{
    std::erase(items, &item);
    item.GetOrderController()->SetLayerToDefault();
    item.GetOrderController()->AddContainer(nullptr);
    if (auto* direction = item.GetActionOfType<ActionMatchAvatarDirection>())
        direction->SetAvatarPlaceholder(nullptr, AnimatedBodyPart::LeftArm);
}

void ItemsContainer::RemoveNullItems() { std::erase(items, nullptr); }

// Contents and parents

bool ItemsContainer::ContainsItem(const ItemBase& item) const
{
    // Search from the back: most calls ask about the item that was just added.
    return std::find(items.rbegin(), items.rend(), &item) != items.rend();
}

bool ItemsContainer::HoldsInChain(const ItemBase& item) const
{
    // Searches outwards from the item rather than through all contents. For a cup in a box in this
    // container, the holder is the box's container, and its chain includes this one. The item must
    // also be listed by its holder, so a parent that no longer lists it does not count.
    ItemsContainer* holder = item.GetParentContainer();
    if (!holder || !holder->ContainsItem(item))
        return false;
    const Chain chain = holder->GetChain();
    return std::ranges::find(chain, this, &Ref<ItemsContainer>::Get) != chain.end();
}

ItemsContainer* ItemsContainer::GetParentContainer() const
{
    return selfItem ? selfItem->GetParentContainer() : nullptr;
}

// Runs from this container to the outermost one and holds at least this one, so back() is always
// valid and is the root. If A lies in B and B in A, the chain from A stops at {A, B} and an error
// is logged. A container that is its own parent ends the walk without an error.
ItemsContainer::Chain ItemsContainer::GetChain()
{
    Chain chain{this};
    for (ItemsContainer* parent = GetParentContainer(); parent && chain.back() != parent;
         parent = parent->GetParentContainer()) {
        if (std::ranges::find(chain, parent, &Ref<ItemsContainer>::Get) != chain.end()) {
            engine::LogError("Circular loop of parents detected! Investigate: [{}]", chain.back()->SelfItem()->Name());
            break;
        }
        chain.emplace_back(parent);
    }
    return chain;
}

ItemsContainer* ItemsContainer::GetRootContainer() { return GetChain().back().Get(); }

std::vector<ItemBase*> ItemsContainer::GetAllItemsInside(bool includeSelf)
{
    std::vector<ItemBase*> all;
    if (selfItem)
        all.push_back(selfItem.Get()); // guards against cycles
    // Being first in the list, the own item is not collected again if the contents lead back to
    // it, and it can be removed from the front afterwards.
    CollectInside(all);
    if (selfItem && !includeSelf)
        all.erase(all.begin());
    return all;
}

// The result doubles as the list of visited items, so each item appears once and a cycle ends. An
// item comes before its own contents.
void ItemsContainer::CollectInside(std::vector<ItemBase*>& all) const
{
    for (const Ref<ItemBase>& item : items) {
        if (!item) {
            engine::LogError("Item is null in container!{}", Name());
            continue;
        }
        if (std::ranges::find(all, item.Get()) != all.end())
            continue;
        all.push_back(item.Get());
        for (const Ref<ItemsContainer>& container : item->GetContainers())
            container->CollectInside(all);
    }
}

// Draw order

void ItemsContainer::ApplyOrderOverridesToItem(ItemBase& item, Vec3 targetPos, bool onSceneStart)
{
    if (!keepDefaultOrder)
        item.GetOrderController()->OverrideOrder(GetZPos(item, targetPos, onSceneStart),
                                                 GetSortingOrder(item, targetPos, onSceneStart));
}

// Leaves out the increments for single items that GetZPos adds.
float ItemsContainer::GetFurthestLocalZPos() const
{
    return GetTransform().LocalPosition().z + (stackInFront ? 0 : GlobalParams::Params().zStepByY);
}

// An item that is not listed gives 0, the same as the first item, so the result does not show
// whether it is here.
int ItemsContainer::IndexOf(const ItemBase& item) const
{
    const auto place = std::ranges::find(items, &item, &Ref<ItemBase>::Get);
    return place == items.end() ? 0 : static_cast<int>(place - items.begin());
}

int ItemsContainer::GetSortingOrder(const ItemBase& item, Vec3, bool) const { return IndexOf(item); }

float ItemsContainer::GetZPos(const ItemBase& item, Vec3, bool) const
{
    const GlobalParamsSO& params = GlobalParams::Params();
    // Each item lies one increment beyond the one before, and the added 1 keeps even the first off
    // the base depth. With the container at 5, zStepByY 1 and an increment of 0.01, index 2 gives
    // 6.04, or 5.03 when stacked in front.
    return GetTransform().Position().z + (stackInFront ? 0 : params.zStepByY + params.zAxisIncrement) +
           params.zAxisIncrement * static_cast<float>(IndexOf(item) + 1);
}

} // namespace VidorudIvode
