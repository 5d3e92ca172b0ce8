/*
 * Keeps lists of items keyed by their base z, so that items at one height can be spaced apart in a
 * set order. Items enter and leave through AddItem and RemoveItem, and a destroyed item is taken
 * out through an event. Restoring gives an item its saved z and sorts its group to match.
 */
#include "game/items/looks/BaseZHolder.h"

#include "game/core/TransformExtensions.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemEvents.h"
#include "game/items/looks/OrderController.h"

#include <algorithm>
#include <cmath>
#include <functional>

using engine::Ref;

namespace VidorudIvode {

void BaseZHolder::Started()
{
    if (ItemEvents* events = ItemEvents::Instance())
        events->OnItemDestroy.Add(this, &BaseZHolder::OnItemDestroy);
}

void BaseZHolder::OnItemDestroy(ItemBase& item)
{
    // The event brings no base z, so each group is searched. Emptied groups go in a second pass,
    // as erasing them inside the loop would invalidate its iterator.
    if (OrderController* order = item.GetOrderController())
        for (auto& [baseZ, items] : currentItems)
            std::erase(items, order);
    std::erase_if(currentItems, [](const auto& entry) { return entry.second.empty(); });
}

void BaseZHolder::AddItem(float baseZ, OrderController& item)
{
    if (!HasItemWithBase(baseZ, item))
        currentItems[baseZ].emplace_back(item);
}

void BaseZHolder::RemoveItem(float baseZ, OrderController& item)
{
    // Keys are matched as exact floats, so callers must pass the very value they added with.
    const auto found = currentItems.find(baseZ);
    if (found == currentItems.end())
        return;
    std::erase(found->second, &item);
    if (found->second.empty())
        currentItems.erase(found);
}

const BaseZHolder::Items& BaseZHolder::GetItemsWithSameBase(float baseZ)
{
    static const Items none;
    const auto found = currentItems.find(baseZ);
    if (found == currentItems.end())
        return none;
    // Reading also prunes the stored group. The returned reference lasts only until that group is
    // erased.
    std::erase_if(found->second, [](const Ref<OrderController>& item) { return !item || item->CurrentContainer(); });
    return found->second;
}

void BaseZHolder::Restore(OrderController& item, float savedZ)
{
    const auto group = std::ranges::find_if(currentItems, [&](const auto& entry) {
        return std::ranges::find(entry.second, &item, &Ref<OrderController>::Get) != entry.second.end();
    });
    const float toNextHeight = GlobalParams::Params().zStepByY / 2;
    // The item must already be in a group. With a step of 0.1 the limit is 0.05, so for base 2 a
    // saved 2.03 is accepted and 2.07 is ignored.
    if (group == currentItems.end() || std::abs(savedZ - group->first) > toNextHeight)
        return; // saved without a z, or at another height
    TransformExtensions::SetZPosition(item.GetTransform(), savedZ);
    // Highest z first, so 2.03 comes before 2.01. The new z has to be set beforehand because the
    // sort reads it from the transforms.
    std::ranges::stable_sort(group->second, std::greater(), [](const Ref<OrderController>& other) {
        return other ? other->GetTransform().Position().z : 0;
    });
}

bool BaseZHolder::HasItemWithBase(float baseZ, const OrderController& item) const
{
    const auto found = currentItems.find(baseZ);
    return found != currentItems.end() &&
           std::ranges::find(found->second, &item, &Ref<OrderController>::Get) != found->second.end();
}

} // namespace VidorudIvode
