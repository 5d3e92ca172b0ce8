/*
 * Gives a grown-up in each place on a pushed item a front or backwards walk and makes that walker
 * follow the item's drag. The action's updates compare x with the previous one and hand over
 * cycles on the first update and on each change of direction. The action's stop, the destruction
 * of the component or an item leaving the container takes them back. Each place remembers its
 * walker, so the cycles are removed from the avatar that got them, whatever the container holds by
 * then.
 */
#include "game/people/body/walking/GroundSortingOrderAvatarExtension.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/actions/DragActionSortingOrder.h"
#include "game/people/SavableAvatar.h"
#include "game/people/body/walking/CharacterWalkController.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void PlacementAvatar::Fields(engine::FieldVisitor& f)
{
    f("avatarContainer", avatarContainer);
    f("customWalkCycleFront", customWalkCycleFront);
    f("customWalkCycleBackwards", customWalkCycleBackwards);
    f("invertedWalk", invertedWalk);
}

void PlacementAvatar::SetCustomWalkCycle(bool isMovingRight, DragController& mover)
{
    // FrontWalk outranks BackwardsWalk, so a front cycle left registered would hide the backwards
    // one after a turn.
    RemoveCustomWalkCycle(mover);
    for (const engine::Ref<ItemBase>& item : avatarContainer->GetItems())
        if (auto* avatar = item ? item->Get<SavableAvatar>() : nullptr; SavableItemExtensions::IsAdult(avatar))
            walker = avatar->GetCharacterWalkController();
    if (!walker)
        return;
    // With invertedWalk false, moving left gives false == false and so the front cycles; moving
    // right gives the backwards ones.
    if (isMovingRight == invertedWalk)
        walker->SetCustomWalkCycles(WalkCycleOverrideSource::FrontWalk, customWalkCycleFront, &mover, true);
    else
        walker->SetCustomWalkCycles(WalkCycleOverrideSource::BackwardsWalk, customWalkCycleBackwards, &mover, true);
}

void PlacementAvatar::RemoveCustomWalkCycle(DragController& mover)
{
    // Clearing walker first makes a repeated call do nothing. The place does not record which
    // direction was set, so both sources are removed.
    if (const auto leaving = std::exchange(walker, nullptr))
        for (const auto source : {WalkCycleOverrideSource::FrontWalk, WalkCycleOverrideSource::BackwardsWalk})
            leaving->UnsetCustomWalkCycles(source, &mover);
}

void GroundSortingOrderAvatarExtension::Fields(engine::FieldVisitor& f)
{
    f("selfDragController", selfDragController);
    f("action", action);
    f("placementAvatar", placementAvatar);
}

void GroundSortingOrderAvatarExtension::Validate() { AutoSerializerItems::Fill(*this, selfDragController, action); }

void GroundSortingOrderAvatarExtension::Created()
{
    // The handlers capture the index, so the list must keep its order and size from here on.
    for (size_t i = 0; i < placementAvatar.size(); ++i)
        placementAvatar[i].avatarContainer->OnItemRemoved.Add(
            this, [this, i](ItemBase&) { placementAvatar[i].RemoveCustomWalkCycle(*selfDragController); });
    action->OnActionStart.Add(this, &GroundSortingOrderAvatarExtension::OnActionStart);
    action->OnActionUpdate.Add(this, &GroundSortingOrderAvatarExtension::OnActionUpdate);
    action->OnActionStop.Add(this, &GroundSortingOrderAvatarExtension::OnActionStop);
}

void GroundSortingOrderAvatarExtension::OnActionUpdate()
{
    const float x = GetTransform().Position().x;
    const bool goesRight = x > std::exchange(lastX, x);
    if (isMoving && isMovingRight == goesRight)
        return;
    isMoving = true;
    isMovingRight = goesRight;
    for (PlacementAvatar& place : placementAvatar)
        place.SetCustomWalkCycle(isMovingRight, *selfDragController);
}

void GroundSortingOrderAvatarExtension::OnActionStop()
{
    // The exchange lets only the first stop after a movement act; Destroyed may call this again.
    if (std::exchange(isMoving, false) && selfDragController)
        for (PlacementAvatar& place : placementAvatar)
            place.RemoveCustomWalkCycle(*selfDragController);
}

} // namespace VidorudIvode
