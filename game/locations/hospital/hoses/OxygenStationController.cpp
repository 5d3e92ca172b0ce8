/*
 * Attaches the first loaded oxygen mask to its station, and sorts the hose by who carries the
 * mask. Unlike the fuel station it creates no replacement: without a mask it logs an error and
 * stays unattached.
 */
#include "game/locations/hospital/hoses/OxygenStationController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void OxygenStationController::Fields(engine::FieldVisitor& f)
{
    f("fuelPumpVisualTransformFollower", fuelPumpVisualTransformFollower);
    f("distanceOrigin", distanceOrigin);
    f("oxygenMaskPlacement", oxygenMaskPlacement);
    f("sortingGroup", sortingGroup);
}

void OxygenStationController::Started()
{
    const auto masks = LoadedHoseEnds<OxygenMaskController>();
    if (masks.empty())
        return engine::LogError("{}: the oxygen mask is missing from the scene", Name());
    mask.Attach(*masks.front(), *distanceOrigin, *oxygenMaskPlacement, fuelPumpVisualTransformFollower.Get());
    if (!mask.Item())
        return;
    mask.Item()->OnItemPlaced.Add(this, [this](PlacementReactionData&) { SortHose(); });
    SortHose();
}

void OxygenStationController::SortHose()
{
    constexpr int kOverPatient = 5, kBehindPatient = 2;
    const ItemBase* carrier = CarrierOf(*mask.Item());
    // An avatar gives 5; another carrier, or none at all, gives 2. The mask must be attached, as
    // its item is dereferenced above.
    sortingGroup->SetOrder(carrier && carrier->IsAvatar() ? kOverPatient : kBehindPatient);
}

} // namespace VidorudIvode
