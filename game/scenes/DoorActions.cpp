/*
 * Connects avatars to scene doors: one action starts the door's scene load, the other opens the
 * door and closes it again when the action stops. Both accept avatars only, and neither uses the
 * item passed to it.
 */
#include "game/scenes/DoorActions.h"

#include "engine/reflection/Fields.h"
#include "game/core/WaitAndDo.h"
#include "game/items/ItemBase.h"
#include "game/placement/PlacementSpecificSpot.h"
#include "game/scenes/DoorSceneLoadController.h"

namespace VidorudIvode {

void ActionLoadScene::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("doorSceneLoadController", doorSceneLoadController);
}

bool ActionLoadScene::CanInteractWith(ItemBase& other) const { return other.IsAvatar(); }

void ActionLoadScene::StartAction(ItemBase&)
{
    // The seat check runs inside the delayed call, so it sees the placement state after the wait
    // and not the state when the action began.
    WaitAndDo::Wait(
        0,
        [this] {
            if (!PlacementSpecificSpot::IsAnyAvatarBeingPlacedOnSpot()) // else he was let go at a seat beside it
                doorSceneLoadController->StartSceneLoadingSequence();
        },
        *this);
}

void ActionOpenSceneLoadDoors::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("doorController", doorController);
}

bool ActionOpenSceneLoadDoors::CanInteractWith(ItemBase& other) const { return other.IsAvatar(); }
void ActionOpenSceneLoadDoors::StartAction(ItemBase&) { doorController->PlayDoorOpenAnimation(true); }
void ActionOpenSceneLoadDoors::StopAction(ItemBase&) { doorController->PlayDoorCloseAnimation(true); }

} // namespace VidorudIvode
