/*
 * Gives each stand a connector on a tether, taken from its holder, matched by id or newly created.
 * The search runs once in Started, and LateUpdate then only updates the tether.
 */
#include "game/locations/hospital/hoses/IVBagController.h"

#include "engine/reflection/Fields.h"
#include "game/locations/hospital/hoses/IVBagConnector.h"
#include "game/placement/containers/Contents.h"
#include "game/saving/SavableStaticItem.h"

namespace VidorudIvode {

void IVBagController::Fields(engine::FieldVisitor& f)
{
    f("savableItem", savableItem);
    f("fuelPumpVisualTransformFollower", fuelPumpVisualTransformFollower);
    f("placementSpecificSpot", placementSpecificSpot);
    f("distanceOrigin", distanceOrigin);
    f("connectorObject", connectorObject);
}

void IVBagController::Started()
{
    // A stand without a holder gets no connector, and its tether stays unattached.
    if (const IVBagConnector* end = placementSpecificSpot ? FindOrCreateConnector() : nullptr)
        connector.Attach(*end, *distanceOrigin, *placementSpecificSpot, fuelPumpVisualTransformFollower.Get());
}

IVBagConnector* IVBagController::FindOrCreateConnector() const
{
    // Whatever lies in the holder comes first, and its BagID is not compared.
    if (const ItemBase* held = FirstItemIn(*placementSpecificSpot->GetItemsContainer()))
        return held->GetActionOfType<IVBagConnector>();
    for (IVBagConnector* loaded : LoadedHoseEnds<IVBagConnector>())
        if (loaded->BagID == savableItem->InstanceID())
            return loaded;

    auto* created = CreateInHolder(*connectorObject, *placementSpecificSpot).GetActionOfType<IVBagConnector>();
    // The id lets the lookup above recognise this connector once it is away from the holder.
    created->BagID = savableItem->InstanceID();
    return created;
}

} // namespace VidorudIvode
