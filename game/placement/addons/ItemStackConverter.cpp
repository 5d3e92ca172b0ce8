/*
 * Merges items that carry this action and share a main ID into one instance of the stack prefab.
 * The converter gathers the pile from its lowest item, adds the stack of the incoming item, and
 * converts as soon as enough usable items are counted. A flag on each converter keeps an item out
 * of a second conversion.
 */
#include "game/placement/addons/ItemStackConverter.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/items/spawning/ItemChange.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <ranges>

namespace VidorudIvode {

void ItemStackConverter::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("countNeededForStack", countNeededForStack);
    f("stackPrefab", stackPrefab);
}

bool ItemStackConverter::CanInteractWith(ItemBase& item) const
{
    return !selfItem->CurrentStateController && item.HasActionOfType<ItemStackConverter>() &&
           selfItem->GetItemID().IsMatchingMainID(item.GetItemID());
}

ItemBase& ItemStackConverter::FindTopmostConnectedItem(ItemBase& item)
{
    const ItemsContainer* container = item.GetParentContainer();
    ItemBase* owner = container ? container->SelfItem() : nullptr;
    // The recursion ends at an owner with another main ID or at no owner. The comparison with the
    // item itself prevents endless recursion if a container names that item as its owner.
    const bool continuesPile = owner && owner != &item && owner->GetItemID().IsMatchingMainID(item.GetItemID());
    return continuesPile ? FindTopmostConnectedItem(*owner) : item;
}

void ItemStackConverter::TryConvertingToItemStack(ItemBase& item)
{
    if (!stackPrefab)
        return;
    std::vector<ItemBase*> stack = FindTopmostConnectedItem(*selfItem).GetItemStackOfType<ItemStackConverter>();
    // The incoming item may already be part of the pile, and adding its stack again would count
    // the same items twice.
    if (std::ranges::find(stack, &item) == stack.end())
        for (ItemBase* incoming : item.GetItemStackOfType<ItemStackConverter>())
            stack.push_back(incoming);

    std::vector<ItemBase*> collected;
    // With countNeededForStack 3 and a list A, B, C, D, the walk collects D, C, B and leaves A.
    for (ItemBase* candidate : std::views::reverse(stack)) {
        if (candidate->IsBeingDestroyed())
            continue;
        // An item in conversion calls off the whole attempt, whereas one being destroyed is just
        // passed over.
        if (candidate->GetActionOfType<ItemStackConverter>()->isBeingConverted)
            return;
        collected.push_back(candidate);
        // At least one item has been collected here, so a count of 0 never matches and nothing is
        // converted.
        if (static_cast<int>(collected.size()) == countNeededForStack)
            return ConvertToItemStack(collected);
    }
}

void ItemStackConverter::ConvertToItemStack(const std::vector<ItemBase*>& items) const
{
    for (ItemBase* item : items) {
        // Set before DestroyItem, so that an attempt started during that call already sees the
        // flag.
        item->GetActionOfType<ItemStackConverter>()->isBeingConverted = true;
        item->DestroyItem(true, true);
    }
    ShowItemChange(ItemDraggable::InstantiateAndInheritParams(*stackPrefab, *items.back()));
}

} // namespace VidorudIvode
