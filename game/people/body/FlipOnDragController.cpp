/*
 * Turns an object to face the way it is dragged, by mirroring a list of targets. Drag events from
 * the pointer relays or the helper reach OnDrag, which compares the x position with that of an
 * earlier event and asks for a facing. ChangeOrientation then mirrors the targets or, when the
 * facing stays the same, only puts the signs of their scales right. The facing is saved as one
 * flag.
 */
#include "game/people/body/FlipOnDragController.h"

#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/people/SavableAvatar.h"

#include <cmath>
#include <utility>

namespace VidorudIvode {

namespace {

// This toggles: a second call undoes the first, so it may run only when the facing really changes.
void Mirror(const FlipOnDragController::FlipTarget& target)
{
    engine::Transform& transform = target.TargetT->GetTransform();
    if (const engine::Vec3 at = transform.LocalPosition(); !target.IgnoreLocalPosition)
        TransformExtensions::SetLocalPosition(transform, at.WithX(-at.x));
    if (target.UseRotation) {
        // A sum above 360 loses one full turn: 90 becomes 270, and 270 becomes 450, then 90.
        const float turned = transform.LocalAngles().y + 180;
        transform.SetLocalAngles(transform.LocalAngles().WithY(turned > 360 ? turned - 360 : turned));
    }
    if (!target.IgnoreScale)
        TransformExtensions::SetScaleX(transform, -transform.LocalScale().x);
}

} // namespace

void FlipOnDragController::FlipTarget::Fields(engine::FieldVisitor& f)
{
    f("TargetT", TargetT);
    f("IgnoreScale", IgnoreScale);
    f("IgnoreLocalPosition", IgnoreLocalPosition);
    f("UseRotation", UseRotation);
    f("DefaultOrientation", DefaultOrientation);
}

void FlipOnDragController::FlipTarget::SetDefaultOrientation()
{
    if (TargetT)
        DefaultOrientation = TargetT->GetTransform().LocalScale().x > 0 ? Orientation::Default : Orientation::Flipped;
}

void DirectionData::Fields(engine::FieldVisitor& f) { f("isFlipped", isFlipped); }

void FlipOnDragController::Fields(engine::FieldVisitor& f)
{
    f("orientation", orientation);
    f("flipTargets", flipTargets);
    f("pointerEvents", pointerEvents);
    f("savableAvatar", savableAvatar);
    f("flipThreshold", flipThreshold);
    f("OnFlip", OnFlip);
    f.Getter("IsFlipped", this, &FlipOnDragController::IsFlipped);
}

void FlipOnDragController::Validate()
{
    if (!savableAvatar)
        savableAvatar = Get<SavableAvatar>();
    for (FlipTarget& target : flipTargets)
        target.SetDefaultOrientation();
}

void FlipOnDragController::Created()
{
    for (const engine::Ref<ClickPointerEvents>& relay : pointerEvents)
        if (relay)
            relay->OnDragActions.Add(this, &FlipOnDragController::OnDrag);
    if (savableAvatar)
        savableAvatar->StateController().OnStateChanged.Add(this, &FlipOnDragController::TryResetOrientation);
}

void FlipOnDragController::EnableFlipController(bool enable)
{
    dragHandlerState = enable ? DragHandlerState::Enabled : DragHandlerState::Disabled;
}

void FlipOnDragController::OnDrag(const engine::PointerEvent&)
{
    if (dragHandlerState == DragHandlerState::Disabled)
        return;
    if (disableDragActionsTimer > 0) {
        disableDragActionsTimer -= engine::Time::Delta();
        return;
    }
    const float x = GetTransform().Position().x;
    // Without an earlier position there is nothing to compare, so the event only records one. At a
    // threshold of 0.075, going from 1.00 to 1.05 changes nothing, and going from 1.00 to 1.10
    // faces right. The stored position moves on in both cases, so small steps do not add up.
    const std::optional<float> before = std::exchange(lastX, x);
    if (before && std::abs(x - *before) > flipThreshold)
        SetOrientation(x > *before);
}

void FlipOnDragController::ChangeOrientation(Orientation to)
{
    // Set even when the facing stays the same, so that a later Restore does not undo a choice
    // already made.
    isInitialized = true;
    if (to == orientation)
        return TryFixDirection();
    orientation = to;
    // Listeners hear of the turn before the targets are mirrored, but IsFlipped already gives the
    // new facing.
    OnFlip(IsFlipped());
    for (const FlipTarget& target : flipTargets)
        if (target.TargetT)
            Mirror(target);
}

void FlipOnDragController::TryFixDirection()
{
    for (const FlipTarget& target : flipTargets)
        if (target.TargetT && !target.IgnoreScale) {
            engine::Transform& transform = target.TargetT->GetTransform();
            const float size = std::abs(transform.LocalScale().x);
            TransformExtensions::SetScaleX(transform, orientation == target.DefaultOrientation ? size : -size);
        }
}

void FlipOnDragController::TryResetOrientation(AvatarState state)
{
    // Back in the selection state the avatar faces the default way, whatever the last drag left.
    if (state == AvatarState::AvatarSelection)
        SetOrientation(true);
}

void FlipOnDragController::Restore(const DirectionData& record)
{
    directionData = record;
    if (!isInitialized && record.isFlipped)
        ChangeOrientation(Orientation::Flipped);
}

DirectionData FlipOnDragController::State() const { return {IsFlipped()}; }

ComponentState FlipOnDragController::IsModified() const
{
    // Until a record has been restored, the answer is Modified whatever the facing.
    return directionData && directionData->isFlipped == IsFlipped() ? ComponentState::Unmodified
                                                                    : ComponentState::Modified;
}

void FlipOnDragHelper::Fields(engine::FieldVisitor& f) { f("flipOnDragController", flipOnDragController); }

void FlipOnDragHelper::Drag(const engine::PointerEvent& event)
{
    if (flipOnDragController)
        flipOnDragController->OnDrag(event);
}

} // namespace VidorudIvode
