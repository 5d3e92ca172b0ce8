/*
 * Drag-and-drop actions for doors that lead to other scenes. An avatar held over a door opens and
 * closes it with sound; a dropped one is moved to the next scene, and the load is started. The two
 * actions share no state here and meet in the DoorSceneLoadController they refer to, which carries
 * out the opening, closing and loading.
 */
#include "game/doors/DoorActions.h"

#include "engine/reflection/Fields.h"
#include "game/core/WaitAndDo.h"
#include "game/doors/DoorSceneLoadController.h"
#include "game/doors/ILockable.h"
#include "game/items/ItemBase.h"
#include "game/people/AvatarsSceneData.h"
#include "game/placement/placements/PlacementSpecificSpot.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"

namespace VidorudIvode {

void ActionLoadScene::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("doorSceneLoadController", doorSceneLoadController);
    f("avatarDesiredPosition", avatarDesiredPosition);
}

bool ActionLoadScene::CanInteractWith(ItemBase& other) const
{
    // A controller that is not an ILockable counts as unlocked, so plain doors need no lock.
    const ILockable* lock = doorSceneLoadController ? doorSceneLoadController->As<ILockable>() : nullptr;
    return other.IsAvatar() && !(lock && lock->IsLocked());
}

void ActionLoadScene::StartAction(ItemBase& other)
{
    // The avatar is held as a Ref and tested when the callback runs, since it may be gone by then.
    WaitAndDo::Wait(
        0,
        [this, avatar = engine::Ref(other)] {
            if (avatar)
                SendThrough(*avatar);
        },
        *this);
}

void ActionLoadScene::SendThrough(ItemBase& avatar)
{
    if (PlacementSpecificSpot::IsAnyAvatarBeingPlacedOnSpot() || avatar.IsInsideContainer()) // something nearby took it
        return;
    const std::string next = doorSceneLoadController->SceneToLoad();
    // The avatar is moved before the load begins, because the sequence below starts leaving this
    // scene.
    if (!SceneNamesExtensions::IsInterfaceScene(ScenesManagement::GetSceneNameEnum(next)))
        AvatarsSceneDataManager::MoveAvatarToOtherScene(avatar, next, avatarDesiredPosition);
    // For UI scenes such as the map, the avatar stays at the door.
    doorSceneLoadController->StartSceneLoadingSequence();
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
