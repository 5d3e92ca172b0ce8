/*
 * Merges two items into a third. Each side finds the other by template name in its own table; the
 * one that starts first creates the result, destroys both items and looks for a place for the
 * result. The isConnecting flags keep the pair from merging twice if both sides are started.
 */
#include "game/locations/school/chemistry/ActionScienceConnect.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/placement/LettingGo.h"

#include <algorithm>

namespace VidorudIvode {

void ActionScienceConnect::ItemConnection::Fields(engine::FieldVisitor& f)
{
    f("ConnectableId", ConnectableId);
    f("ConnectedResultPrefab", ConnectedResultPrefab);
}

void ActionScienceConnect::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("itemConnections", itemConnections);
}

const ActionScienceConnect::ItemConnection* ActionScienceConnect::FindConnection(ItemBase& other) const
{
    const auto found =
        std::ranges::find(itemConnections, other.GetItemID().PrefabName(), &ItemConnection::ConnectableId);
    return found == itemConnections.end() ? nullptr : &*found;
}

bool ActionScienceConnect::CanInteractWith(ItemBase& other) const
{
    return other.HasActionOfType<ActionScienceConnect>() && FindConnection(other);
}

void ActionScienceConnect::StartAction(ItemBase& other)
{
    if (isConnecting || other.GetActionOfType<ActionScienceConnect>()->IsConnecting())
        return;
    // Set before the lookup, so it also stays set when no result is found, until StopAction clears
    // it.
    isConnecting = true;
    const ItemConnection* connection = FindConnection(other);
    if (!connection || !connection->ConnectedResultPrefab)
        return;

    // Lives until the function returns, and so spans the creation, both removals and the placing.
    // It takes selfItem if that lies in a container, and otherwise the partner.
    const HandingOver handingOver(selfItem->IsInsideContainer() ? *selfItem : other);
    // Must come before the removals, because the result takes over parameters from selfItem.
    ItemDraggable& result = ItemDraggable::InstantiateAndInheritParams(*connection->ConnectedResultPrefab, *selfItem);
    other.DestroyItem(true, true);
    selfItem->DestroyItem(true, true);
    const engine::Vec2 position = result.GetTransform().Position().XY();
    result.FindPlacementAtTargetPos(position, position);
}

} // namespace VidorudIvode
