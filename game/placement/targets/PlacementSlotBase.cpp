/*
 * Falls back to the slot's own object when no place position is set, which GetPlacePos relies on,
 * and calls a slot empty while its container holds nothing.
 */
#include "game/placement/targets/PlacementSlotBase.h"

#include "engine/reflection/Fields.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void PlacementSlotBase::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("placePos", placePos);
}

void PlacementSlotBase::Validate()
{
    PlacementBase::Validate();
    if (!placePos)
        placePos = GetObject();
}

bool PlacementSlotBase::IsEmpty() const { return !GetItemsContainer()->HasItemsInside(); }

} // namespace VidorudIvode
