/*
 * Adds the placement classes, and the helper types listed with them, to the engine's type
 * registry, with one call for each type.
 */
#include "game/placement/placements/Register.h"

#include "engine/scene/Types.h"
#include "game/placement/placements/ActionCustomBase.h"
#include "game/placement/placements/CustomShape.h"
#include "game/placement/placements/PlaceAreaData.h"
#include "game/placement/placements/PlacementSelf.h"
#include "game/placement/placements/PlacementSnap.h"
#include "game/placement/placements/PlacementSpecificItem.h"
#include "game/placement/placements/PlacementSpecificSpot.h"
#include "game/placement/placements/PlacementStackable.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"
#include "game/placement/placements/PlacementWithinCustomShape.h"

void VidorudIvode::RegisterPlacements(engine::Types& types)
{
    types.Add<ActionCustomBase>();
    types.Add<PlacementSelf>();
    types.Add<PlacementSelfWithDepth>();
    // PlacementWithinAreaBase has pure virtual methods, so it is the concrete classes derived from
    // it that are added: this one and the next two.
    types.Add<PlacementWithinArea>();
    types.Add<PlacementWithinBox>();
    types.Add<PlacementWithinCustomShape>();
    // Not a placement itself: PlacementWithinCustomShape refers to it and takes its zones and
    // bounds from it.
    types.Add<CustomShape>();
    types.Add<ShapeLine>();
    types.Add<PlacementSpecificSpot>();
    types.Add<PlacementSpecificSpotWithDirection>();
    types.Add<PlacementGarden>();
    types.Add<PlacementWithoutStacks>();
    types.Add<PlacementSpecificItem>();
    types.Add<PlacementStackable>();
    types.Add<ActionCustomPivotStackable>();
    types.Add<PlacementSnap>();
    types.Add<PlaceAreaData>();
}
