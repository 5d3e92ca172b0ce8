/*
 * Accepts a disc only into an empty slot and locks it against interaction while it lies there. The
 * lock goes on when placement starts and comes off when the container reports the removal, both
 * under this slot's object.
 */
#include "game/placement/targets/PlacementActionMusicDisc.h"

#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void PlacementActionMusicDisc::Created()
{
    PlacementSlotBase::Created();
    // Discs are restored before anything starts.
    GetItemsContainer()->OnItemPlacementStart.Add(this, &PlacementActionMusicDisc::OnDiscPlacementStart);
    GetItemsContainer()->OnItemRemoved.Add(this, &PlacementActionMusicDisc::OnDiscRemoved);
}

bool PlacementActionMusicDisc::CanInteractWith(ItemBase& item) const
{
    return PlacementSlotBase::CanInteractWith(item) && IsEmpty() && item.HasActionOfType<ActionMusicDisc>();
}

// The flag is ignored, so every disc sheds its stack and is locked, however it got here.
void PlacementActionMusicDisc::OnDiscPlacementStart(ItemBase& item, bool)
{
    item.DropStackedItems();
    item.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
}

void PlacementActionMusicDisc::OnDiscRemoved(ItemBase& item)
{
    item.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
}

} // namespace VidorudIvode
