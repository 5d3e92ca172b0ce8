/*
 * Decides which items need a floor to stand on, and whether this particular floor takes them.
 */
#include "game/placement/floor/FloorPlacement.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/placements/PlacementSelf.h"

namespace VidorudIvode {

void FloorPlacement::Fields(engine::FieldVisitor& f)
{
    f("isFlush", isFlush);
    f("stepOff", stepOff);
}

bool FloorPlacement::IsNeededBy(const ItemBase& item)
{
    const auto* blocks = item.GetActionOfType<ActionBlockPlacements>();
    // An item without the blocking action can stand elsewhere, so a null pointer gives false.
    // Blocking only some placements is not enough either.
    return blocks && blocks->IsPlacementBlocked(ActionBlockPlacements::BlockedPlacements::All);
}

bool FloorPlacement::Takes(const ItemBase& item) const
{
    return isFlush || !item.HasActionOfType<PlacementSelfWithDepth>();
}

} // namespace VidorudIvode
