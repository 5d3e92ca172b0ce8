/*
 * Switches a hand's sorting group between its normal order and a temporary place among the scene's
 * objects, and remembers the normal order so that ResetValues can bring it back.
 */
#include "game/people/hands/HandPlacementSortingOrderController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "game/core/log/Log.h"

namespace VidorudIvode {

void HandPlacementSortingOrderController::Fields(engine::FieldVisitor& f) { f("sortingGroup", sortingGroup); }

void HandPlacementSortingOrderController::Validate()
{
    if (!sortingGroup)
        sortingGroup = Get<engine::SortingGroup>();
}

void HandPlacementSortingOrderController::Created() { sortingOrder = sortingGroup->Order(); }

void HandPlacementSortingOrderController::SetSortAtRoot(int order)
{
    Log::MessageFormat(LogArea::AvatarSortingOrder, "SetSortAtRoot {0}", order);
    // Only a group not yet at the root has its normal order to save. From order 3, calls with 50
    // and then 60 still reset to 3.
    if (!sortingGroup->SortsAtRoot())
        sortingOrder = sortingGroup->Order();
    sortingGroup->SetSortAtRoot(true);
    sortingGroup->SetOrder(order);
}

// Does not save the order it replaces, so ResetValues returns to the one remembered earlier.
void HandPlacementSortingOrderController::SetSortingOrder(int order, bool sortAtRoot)
{
    Log::MessageFormat(LogArea::AvatarSortingOrder, "SetSortingOrder {0}", order);
    sortingGroup->SetOrder(order);
    sortingGroup->SetSortAtRoot(sortAtRoot);
}

void HandPlacementSortingOrderController::ResetValues()
{
    Log::Message("Reset sorting order values", LogArea::AvatarSortingOrder);
    sortingGroup->SetSortAtRoot(false);
    sortingGroup->SetOrder(sortingOrder);
}

} // namespace VidorudIvode
