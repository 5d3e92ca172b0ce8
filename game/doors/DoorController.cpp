/*
 * Turns the click state of a door in a room into everything that depends on it: the visible
 * object, the collider box, blocked interactions and the usability of the contents. Created
 * applies the current state once, and later changes come in through OnStateChanged, which runs
 * SetClosed and then passes the state to the connected doors.
 */
#include "game/doors/DoorController.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

void DoorController::Fields(engine::FieldVisitor& f)
{
    f("openedColliderOffset", openedColliderOffset);
    f("openedColliderSize", openedColliderSize);
    f("closedGO", closedGO);
    f("openedGO", openedGO);
    f("boundsCollider", boundsCollider);
    f("clickStateChanger", clickStateChanger);
    f("closedBlockInteractions", closedBlockInteractions);
    f("openedBlockClickColliders", openedBlockClickColliders);
    f("containersBehindDoors", containersBehindDoors);
    f("fullyDisableItemsAfterClosing", fullyDisableItemsAfterClosing);
    f("connectedDoors", connectedDoors);
    f("OnDoorStateChanged", OnDoorStateChanged);
    f.Getter("IsClosed", this, &DoorController::IsClosed);
}

void DoorController::Created()
{
    // The closed box is taken from the collider as authored, so this has to come before the first
    // SetClosed, which overwrites it.
    closedColliderOffset = boundsCollider->GetBoxCollider().Offset();
    closedColliderSize = boundsCollider->GetBoxCollider().Size();
    clickStateChanger->OnClickStateChanged.Add(this, &DoorController::OnStateChanged);
    OnStateChanged(clickStateChanger->CurrentState(), false);
}

void DoorController::OnStateChanged(int newState, bool)
{
    SetClosed(newState == 0);
    if (!isUpdatingConnectedDoors)
        UpdateConnectedDoors();
}

void DoorController::SetClosed(bool closed)
{
    isClosed = closed;
    SetShown(closedGO, closed);
    SetShown(openedGO, !closed);
    boundsCollider->SetBox(closed ? closedColliderSize : openedColliderSize,
                           closed ? closedColliderOffset : openedColliderOffset);
    // Listeners already see the new IsClosed and collider box here, but the contents behind the
    // door are switched after them.
    OnDoorStateChanged();

    SetBlocked(closedBlockInteractions, closed);
    SetShown(openedBlockClickColliders, closed);
    for (const Ref<ItemsContainer>& container : containersBehindDoors)
        if (container)
            SetContentsDisabled(*container, closed);
}

void DoorController::SetContentsDisabled(ItemsContainer& container, bool disabled)
{
    // The object-level disable applies just to doors that hide their contents; the
    // interaction-level one below is set or lifted for both kinds.
    if (fullyDisableItemsAfterClosing && disabled)
        container.AddDisableStateToItemsInside(ItemDisableType::DisableObject, GetObject());
    else if (fullyDisableItemsAfterClosing)
        container.RemoveDisableStateFromItemsInside(ItemDisableType::DisableObject, GetObject());
    SetAllInsideDisabled(container, ItemDisableType::DisableInteractions, GetObject(), disabled);
}

void DoorController::UpdateConnectedDoors()
{
    if (const auto* doors = connectedDoors.Find(DoorConnectionType::OpenTogether))
        for (const Ref<DoorController>& door : *doors)
            if (door && door->clickStateChanger)
                door->OnConnectedDoorAction(clickStateChanger->CurrentState());
}

void DoorController::OnConnectedDoorAction(int state)
{
    // Stops an endless exchange between doors that list each other. If A lists B, and B lists A
    // and C, a tap on A sets B, but B does not pass it on, so C stays as it was.
    isUpdatingConnectedDoors = true;
    clickStateChanger->SetClickState(state, true);
    isUpdatingConnectedDoors = false;
}

} // namespace VidorudIvode
