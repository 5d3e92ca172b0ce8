/*
 * Swaps items that pass the filter for a replacement, both those present at the start and those
 * that arrive later at any depth of the container. An item is destroyed only once its replacement
 * has been spawned.
 */
#include "game/placement/effects/ItemReplaceContainer.h"

#include "engine/reflection/Fields.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/containers/ItemsContainer.h"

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
    filter.Fields(f);
}

void ItemReplaceContainer::Started()
{
    container->OnItemPlacedToChain.Add(this, &ItemReplaceContainer::OnItemPlaced); // also in a thing that is carried
    // A copy, because replacing an item changes the container's list.
    for (const Ref<ItemBase>& item : container->GetItemsCopy())
        if (item)
            OnItemPlaced(*item);
}

void ItemReplaceContainer::OnItemPlaced(ItemBase& item)
{
    // The replacement arrives from inside the replacing, and may match too.
    if (isReplacing || !container->HoldsInChain(item) || !filter.Matches(item))
        return;
    isReplacing = true;
    // If nothing is spawned, the item stays. The flag stays set through the destruction too, so
    // arrivals caused by it are ignored.
    if (replacement.SpawnInPlaceOf(item))
        item.DestroyItem(true, true);
    isReplacing = false;
}

} // namespace VidorudIvode
