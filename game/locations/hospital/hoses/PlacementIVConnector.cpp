/*
 * Narrows the base placement check to a connector whose BagID matches the bag that bagController
 * reports.
 */
#include "game/locations/hospital/hoses/PlacementIVConnector.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/locations/hospital/hoses/IVBagConnector.h"
#include "game/locations/hospital/hoses/IVBagController.h"
#include "game/saving/SavableStaticItem.h"

namespace VidorudIvode {

void PlacementIVConnector::Fields(engine::FieldVisitor& f)
{
    PlacementSpecificSpot::Fields(f);
    f("bagController", bagController);
}

bool PlacementIVConnector::CanInteractWith(ItemBase& item) const
{
    const auto* connector = item.GetActionOfType<IVBagConnector>();
    SavableStaticItem* bag = bagController->BagSavableItem();
    // The bag is tested for null before its id is read, so a stand without a bag accepts no
    // connector at all.
    return PlacementSpecificSpot::CanInteractWith(item) && connector && bag && connector->BagID == bag->InstanceID();
}

} // namespace VidorudIvode
