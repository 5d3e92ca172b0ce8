/*
 * Turns a click on a garland into a disconnect at the point that was tapped.
 */
#include "game/placement/targets/ClickActionRemoveGarland.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/drag/InputHandler.h"
#include "game/placement/targets/PlacementGarland.h"

namespace VidorudIvode {

void ClickActionRemoveGarland::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("placementGarland", placementGarland);
}

// Needs placementGarland to be set and to belong to an item. If that item is not an ItemDraggable,
// it has no input handler to ask and the click does nothing.
void ClickActionRemoveGarland::ExecuteClickAction()
{
    // The item's own input handler knows which finger has tapped.
    if (const auto* item = placementGarland->SelfItem()->As<ItemDraggable>())
        placementGarland->DisconnectGarland(item->GetInputHandler()->GetWorldPos());
}

} // namespace VidorudIvode
