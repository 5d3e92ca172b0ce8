/*
 * Switches the body between two looping clips on one skeleton track: one while the item is
 * dragged, the idle one when the drag stops. Validate finds the drag controller and skeleton if
 * the fields left them empty, and Started, which needs the drag controller, subscribes to its
 * events. AvatarPlacementReaction also calls PlayIdle, for a place that has no clip.
 */
#include "game/people/animation/CharacterDragAnimationsController.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/drag/DragControllerBase.h"

namespace VidorudIvode {

namespace {

constexpr int kBodyTrack = 0;

} // namespace

void CharacterDragAnimationsController::Fields(engine::FieldVisitor& f)
{
    f("dragController", dragController);
    f("skeAnim", skeAnim);
    f("animationDragMiddle", animationDragMiddle);
    f("idleAnimation", idleAnimation);
}

void CharacterDragAnimationsController::Validate()
{
    if (!dragController)
        dragController = AutoSerializerItems::FindInItem<DragController>(*this);
    if (!skeAnim)
        skeAnim = AutoSerializerItems::FindInItem<engine::Skeleton>(*this);
}

void CharacterDragAnimationsController::Started()
{
    dragController->OnDraggingStarted.Add(this, &CharacterDragAnimationsController::OnDraggingStarted);
    dragController->OnDraggingStopped.Add(this, &CharacterDragAnimationsController::PlayIdle);
}

void CharacterDragAnimationsController::OnDraggingStarted()
{
    skeAnim->GetTracks().Play(kBodyTrack, animationDragMiddle, true);
}

void CharacterDragAnimationsController::PlayIdle()
{
    // Idle starts only if the track is empty or plays another clip. A second call, such as a
    // placement right after a drag stop, leaves the running loop alone.
    const auto playing = skeAnim->GetTracks().Current(kBodyTrack);
    if (!playing || playing->ClipName() != idleAnimation)
        skeAnim->GetTracks().Play(kBodyTrack, idleAnimation, true);
}

} // namespace VidorudIvode
