/*
 * Fills in a snap zone's references and answers two questions about it: which box to line up with,
 * and which item types may snap. A zone with a controller among its parents lends that item's
 * obstacle; without one it offers its own box.
 */
#include "game/home/items/SnapOverlapBounds.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/home/items/ItemSnapPlacementController.h"
#include "game/items/AutoSerializerItems.h"

#include <algorithm>

namespace VidorudIvode::HomeCustomization {

void SnapOverlapBounds::Fields(engine::FieldVisitor& f)
{
    f("col", col);
    f("itemSnapPlacementController", itemSnapPlacementController);
    f("allowOnlySameItemSnap", allowOnlySameItemSnap);
    f("SnapEligibleTypes", snapEligibleTypes);
    f("SnappingDistance", snappingDistance);
    f("SnapReleaseDistance", snapReleaseDistance);
}

void SnapOverlapBounds::Validate()
{
    if (!col)
        col = Get<engine::BoxCollider>();
    // If no parent has a controller this stays null, which marks the zone as fixed.
    if (!itemSnapPlacementController)
        itemSnapPlacementController = GetInParents<ItemSnapPlacementControllerBase>();
}

engine::BoxCollider& SnapOverlapBounds::GetSelfObstacleCollider() const
{
    return itemSnapPlacementController ? itemSnapPlacementController->GetSelfObstacleCollider() : *col;
}

// With only Cabinet listed, None is refused; with an empty list both pass.
bool SnapOverlapBounds::HasEligibleItemOfType(SnappableItemType kind) const
{
    return snapEligibleTypes.empty() || std::ranges::count(snapEligibleTypes, kind) > 0;
}

} // namespace VidorudIvode::HomeCustomization
