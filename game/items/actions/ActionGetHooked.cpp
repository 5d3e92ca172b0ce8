/*
 * Reads an item's hook settings and, when the action starts, turns the item to its custom hooked
 * rotation through the item's own ActionFullyRotate.
 */
#include "game/items/actions/ActionGetHooked.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/ActionFullyRotate.h"

namespace VidorudIvode {

void ActionGetHooked::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("hasCustomHookedRotation", hasCustomHookedRotation);
    f("customHookedItemRotation", customHookedItemRotation);
    f("HookPos", hookPos);
    f("IgnorePlacedItems", IgnorePlacedItems);
}

void ActionGetHooked::StartAction(ItemBase&)
{
    // An item that has no rotate action, or no custom rotation, keeps its pose.
    if (auto* turning = selfItem->GetActionOfType<ActionFullyRotate>(); turning && hasCustomHookedRotation)
        turning->SetRotation(customHookedItemRotation, true);
}

} // namespace VidorudIvode
