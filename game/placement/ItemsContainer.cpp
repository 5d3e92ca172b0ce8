/*
 * Keeps an ordered list of the items held in one place and derives their drawing order and depth
 * from their position in it. Adding or removing an item changes the list first, then notifies this
 * container's listeners and finally the outermost container. Nesting is followed through the
 * owning item's own parent container.
 */
#include "game/placement/ItemsContainer.h"

#include "engine/reflection/Fields.h"
#include "game/items/GlobalParams.h"
#include "game/items/OrderController.h"
#include "game/placement/OverlapInteraction.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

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
    f("OnItemPlaced", OnItemPlaced);
    f("OnItemRemoved", OnItemRemoved);
}

void ItemsContainer::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
}

void ItemsContainer::AddItem(ItemBase& item, engine::Vec3) { AddItem(item); }

void ItemsContainer::AddItem(ItemBase& item, bool onSceneStart)
{
    item.GetOrderController()->AddContainer(this);
    // Listed before the hooks run, because GetSortingOrder and GetZPos look the item up here and
    // treat an unlisted one as the first.
    items.emplace_back(item);
    OnItemPlacementStart(item, onSceneStart);
    OnItemPlaced(item);
    GetRootContainer()->OnItemPlacedToRootsChain(item);
}

void ItemsContainer::RemoveItem(ItemBase& item)
{
    // Later items move down by one, so their sorting order falls too. Listeners already see the
    // list without the item.
    std::erase(items, &item);
    OnItemRemoved(item);
    item.GetOrderController()->SetLayerToDefault();
    GetRootContainer()->OnItemRemovedFromRootsChain(item);
}

ItemsContainer* ItemsContainer::GetParentContainer() const
{
    return selfItem ? selfItem->GetParentContainer() : nullptr;
}

ItemsContainer* ItemsContainer::GetRootContainer()
{
    // Climbs until a container has no owner or its owner lies in no container. For a plate on a
    // tray that lies in nothing, the plate's container yields the tray's.
    ItemsContainer* root = this;
    while (ItemsContainer* parent = root->GetParentContainer())
        root = parent;
    return root;
}

std::vector<ItemBase*> ItemsContainer::GetAllItemsInside(bool includeSelf)
{
    std::vector<ItemBase*> all;
    if (includeSelf && selfItem)
        all.push_back(selfItem.Get());
    for (const Ref<ItemBase>& item : items)
        std::ranges::copy(item->GetAllConnectedItemsHashSet(), std::back_inserter(all));
    return all;
}

float ItemsContainer::GetFurthestLocalZPos() const
{
    return GetTransform().LocalPosition().z + (stackInFront ? 0 : GlobalParams::Params().zStepByY);
}

int ItemsContainer::GetSortingOrder(const ItemBase& item, engine::Vec3, bool) const
{
    const auto place = std::ranges::find(items, &item, &Ref<ItemBase>::Get);
    return place == items.end() ? 0 : static_cast<int>(place - items.begin());
}

float ItemsContainer::GetZPos(const ItemBase& item, engine::Vec3 targetPos, bool onSceneStart) const
{
    const GlobalParamsSO& params = GlobalParams::Params();
    const auto steps = static_cast<float>(GetSortingOrder(item, targetPos, onSceneStart) + 1);
    // The third item has index 2 and so 3 steps: with stackInFront it lies 3 increments from the
    // container's z, otherwise zStepByY plus 4 increments.
    return GetTransform().Position().z + (stackInFront ? 0 : params.zStepByY + params.zAxisIncrement) +
           params.zAxisIncrement * steps;
}

} // namespace VidorudIvode
