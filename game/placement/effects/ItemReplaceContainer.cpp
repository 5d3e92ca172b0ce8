#include "game/placement/effects/ItemReplaceContainer.h"

#include "engine/reflection/Fields.h"
#include "game/core/IdHolderSO.h"
#include "game/effects/ShakeEffect.h"
#include "game/food/ItemResourceSO.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void ItemReplaceContainer::Fields(engine::FieldVisitor& f)
{
    f("container", container);
    f("replacementPrefab", replacement.replacePrefab);
    f("useParticles", replacement.useParticles);
    f("shakeEffects", shakeEffects);
    f("spawnAdditionalCount", replacement.spawnAdditionalCount);
    f("checkPlacementOnReplace", replacement.checkPlacementOnReplace);
    f("allowItemByTypes", allowItemByTypes);
    f("allowedItemTypes", allowedItemTypes);
    f("allowBySpecificItems", allowBySpecificItems);
    f("allowedItems", allowedItems);
    f("allowByResources", allowByResources);
    f("allowedResources", allowedResources);
}

void ItemReplaceContainer::Started()
{
    container->OnItemPlacedToRootsChain.Add(this, &ItemReplaceContainer::OnItemPlaced);
    for (const Ref<ItemBase>& item : container->GetItemsCopy())
        if (item)
            OnItemPlaced(*item);
}

bool ItemReplaceContainer::IsMatching(ItemBase& item) const
{
    const auto isSameTemplate = [&](const Ref<ItemBase>& allowed) {
        return allowed && allowed->GetItemID().IsMatchingPrefabName(item.GetItemID());
    };
    const auto isSameResource = [&](const Ref<ItemResourceSO>& allowed) {
        return AreEqualAssets(allowed.Get(), item.ResourceCategory());
    };
    return (allowItemByTypes && std::ranges::count(allowedItemTypes, item.GetItemType()) > 0) ||
           (allowBySpecificItems && std::ranges::any_of(allowedItems, isSameTemplate)) ||
           (allowByResources && item.GetItemType() == ItemType::Food &&
            std::ranges::any_of(allowedResources, isSameResource));
}

void ItemReplaceContainer::OnItemPlaced(ItemBase& item)
{
    // The replacement arrives from inside the replacing, and may match too.
    if (isReplacing || !container->HoldsInChain(item) || !IsMatching(item))
        return;
    isReplacing = true;
    if (replacement.SpawnInPlaceOf(item))
        item.DestroyItem(true, true);
    isReplacing = false;
}

} // namespace VidorudIvode
