#include "game/shops/packing/PlacementPackingArea.h"

#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

bool PlacementPackingArea::CanInteractWith(ItemBase& item) const
{
    return !GetItemsContainer()->HasItemsInside() && PlacementSpecificSpot::CanInteractWith(item);
}

void PlacementPackingArea::StartAction(ItemBase& item)
{
    if (!item.HasActionOfType<ActionBlockPacking>())
        DropLooseStack(item);
    PlacementSpecificSpot::StartAction(item);
}

} // namespace VidorudIvode
