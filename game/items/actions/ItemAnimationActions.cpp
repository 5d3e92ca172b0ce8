/*
 * Plays clips on track 0 of an item's skeleton. One action does so by itself when a drag starts,
 * having subscribed to the drag controller in Created. The other waits for outside calls:
 * StartLoopingAnimation brings in the start and loop clips, and StartEndingAnimation later
 * replaces them with the end clip.
 */
#include "game/items/actions/ItemAnimationActions.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/AnimationsController.h"
#include "game/items/ItemDraggable.h"

namespace VidorudIvode {

void ActionSpineAnimationBase::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("animController", animController);
}

void ActionPlayAnimationOnDragStart::Fields(engine::FieldVisitor& f)
{
    ActionSpineAnimationBase::Fields(f);
    f("onDragStartAnimation", onDragStartAnimation);
}

void ActionPlayAnimationOnDragStart::Created()
{
    ActionSpineAnimationBase::Created();
    // An item that is not an ItemDraggable has no drag to listen to, so its clip is not played
    // from here.
    if (const auto* draggable = selfItem ? selfItem->As<ItemDraggable>() : nullptr)
        draggable->GetDragController()->OnDraggingStarted.Add(this, &ActionPlayAnimationOnDragStart::OnDraggingStarted);
}

void ActionPlayAnimationOnDragStart::OnDraggingStarted()
{
    if (!onDragStartAnimation.empty())
        animController->SetAnimation(onDragStartAnimation, 0);
}

void ActionPlayItemAnimation::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("animController", animController);
    f("endAnimationMixDuration", endAnimationMixDuration);
    f("startAnimation", startAnimation);
    f("loopAnimation", loopAnimation);
    f("endAnimation", endAnimation);
    f.Method("StartLoopingAnimation", this, &ActionPlayItemAnimation::StartLoopingAnimation);
    f.Method("StartEndingAnimation", this, &ActionPlayItemAnimation::StartEndingAnimation);
}

void ActionPlayItemAnimation::StartLoopingAnimation()
{
    // If both names are empty, the track is left as it is.
    if (!startAnimation.empty()) {
        animController->SetAnimation(startAnimation, 0);
        // The loop is queued on the same track behind the start clip; setting it directly would
        // cut the start clip off.
        if (!loopAnimation.empty())
            animController->AddAnimation(0, loopAnimation, true);
    } else if (!loopAnimation.empty()) {
        animController->SetAnimation(loopAnimation, 0); // on its own it plays once
    }
}

void ActionPlayItemAnimation::StartEndingAnimation()
{
    if (endAnimation.empty())
        return engine::LogWarning("end animation is null: {}", animController->Name());
    // Setting the same clip again would restart it, so a repeated call leaves it running.
    if (animController->GetAnimationName(0) == endAnimation)
        return engine::LogWarning("end animation is already playing: {}", animController->Name());
    // The mix time is stored on the entry that SetAnimation has just made, so it can only be set
    // afterwards and affects this change alone.
    if (const auto& entry = animController->SetAnimation(endAnimation, 0).GetCurrentAnimation())
        entry->mixSeconds = endAnimationMixDuration;
}

} // namespace VidorudIvode
