/*
 * Moves a dragged item along a spline towards the point nearest to the finger, then turns it to
 * the slope, mirrors it to its direction of travel and picks the rider's animation. InitializeData
 * must come before Update, and ClearData gives the item back its rotation, scale and flipping. The
 * position and progress of the last step are kept between frames: they are the start of the next
 * step and the measure for its direction.
 */
#include "game/locations/park/skating/RampDragInteractionInstance.h"

#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/SplineContainer.h"
#include "engine/time/Time.h"
#include "game/core/MathHelper.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggableBase.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/locations/park/skating/SkateRampUtility.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/body/FlipOnDragController.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

void ItemDragAnimationRange::Fields(engine::FieldVisitor& f)
{
    f("minProgress", minProgress);
    f("maxProgress", maxProgress);
    f("animations", animations);
}

void RampDragInteractionInstance::InitializeData(ItemBase& dragged, SavableAvatar& rider,
                                                 SkateRampAnimations defaultAnimations, Path newPath)
{
    item = dragged;
    // Null for an item of another kind; Update then does nothing.
    draggableItem = dragged.As<ItemDraggableBase>();
    avatarAnimationController = rider.GetAnimationController();
    itemDragAnimationType = SkateRampUtility::GetAnimationType(rider);
    defaultAnimationData = std::move(defaultAnimations);
    ModifyInitialData(std::move(newPath));
    lastEvaluatedPos = dragged.GetTransform().Position();

    flipOnDragController = dragged.Get<FlipOnDragController>();
    if (flipOnDragController) {
        flipOnDragController->SetOrientation(true); // the ride mirrors the whole object instead
        flipOnDragController->EnableFlipController(false);
    }
}

void RampDragInteractionInstance::ModifyInitialData(Path newPath)
{
    path = std::move(newPath);
    // UpdateAnimation takes the first range that contains the progress, so the order decides
    // overlaps. With 0 to 0.5 and 0.4 to 1, a progress of 0.45 gets the first one.
    std::ranges::stable_sort(path.itemDragAnimationRanges, {}, &ItemDragAnimationRange::minProgress);
}

ItemBase* RampDragInteractionInstance::Item() const { return item.Get(); }

void RampDragInteractionInstance::Update()
{
    if (!draggableItem || !path.splineContainer)
        return;
    engine::Transform& transform = item->GetTransform();
    const Vec2 finger = draggableItem->GetDragController()->GetInputPos();
    // The drag controller has already moved the item, so it is put back. Its angle, facing and
    // animation stay as they were.
    if (path.dragBoundsCollider && !path.dragBoundsCollider->Contains(finger))
        return transform.SetPosition(lastEvaluatedPos);

    // In x and y only: the item's depth, ten times its last resting height, would use up the step.
    const auto [nearest, t] = SkateRampUtility::GetNearestPointOnSpline(*path.splineContainer, finger);
    // The speed depends on the distance still to go, and the frame time turns it into a length.
    const float step =
        GlobalParams::Params().FollowSpeed(Distance(lastEvaluatedPos.XY(), nearest)) * engine::Time::Delta();
    // A negative step means no limit: the item jumps to the nearest point. Otherwise, at a
    // distance of 1, a step of 0.2 covers 0.2.
    const Vec2 reached = step < 0 ? nearest : MathHelper::MoveTowards(lastEvaluatedPos.XY(), nearest, step);
    transform.SetPosition({reached, lastEvaluatedPos.z});

    const Vec3 tangent = path.splineContainer->DirectionAt(t);
    const float slope = std::atan2(tangent.y, tangent.x) * engine::kDegrees;
    const float angle = transform.LocalAngles().z;
    const float share = engine::Clamp01(engine::Time::Delta() * path.rotationSmoothSpeed);
    // Only a share of the difference is turned. From 10 towards 50 degrees with a share of 0.25,
    // the angle becomes 20; the clamp to 1 keeps a long frame from turning past the slope.
    transform.SetLocalAngles({0, 0, angle + engine::AngleStep(angle, slope) * share});

    // This compares with the last step, so it must run before lastNormalizedT and lastEvaluatedPos
    // are renewed.
    UpdateFacing(t, reached.x);
    UpdateAnimation(t);
    lastNormalizedT = t;
    lastEvaluatedPos = transform.Position();
}

void RampDragInteractionInstance::UpdateFacing(float t, float x)
{
    // Progress and x must agree. With t rising, a move from x 2.00 to 2.03 faces right, while one
    // to 2.02 is too short and keeps the old facing.
    if (t > lastNormalizedT && x > lastEvaluatedPos.x + MIN_DRAG_DISTANCE)
        itemFlipVector.x = 1;
    else if (t < lastNormalizedT && x < lastEvaluatedPos.x - MIN_DRAG_DISTANCE)
        itemFlipVector.x = -1;
    item->SetScale(itemFlipVector);
}

void RampDragInteractionInstance::UpdateAnimation(float t)
{
    if (!avatarAnimationController)
        return;
    const auto range = std::ranges::find_if(path.itemDragAnimationRanges, [t](const ItemDragAnimationRange& stretch) {
        return stretch.minProgress <= t && t <= stretch.maxProgress;
    });
    if (range != path.itemDragAnimationRanges.end()) {
        AnimationData* animation = range->GetAnimation(itemDragAnimationType);
        // If the range has nothing for this type, the current animation goes on; the defaults
        // serve only outside the ranges.
        if (animation && currentAnimation != animation) {
            StopCurrentAnimation();
            currentAnimation = animation;
            avatarAnimationController->PlayAnimation(*animation);
        }
        return;
    }

    // The first default that the avatar can play.
    for (const auto& [type, data] : defaultAnimationData) {
        if (type != itemDragAnimationType || !data)
            continue;
        if (currentAnimation == data)
            return;
        StopCurrentAnimation();
        const AnimationController::Entry entry = avatarAnimationController->PlayAnimation(*data);
        // The entry may be empty or show another clip. Only a match with the main name counts;
        // otherwise the next default of this type is tried.
        if (entry && ClipNames::Contains(entry->ClipName(), data->MainAnimationName())) {
            currentAnimation = data;
            return;
        }
    }
}

void RampDragInteractionInstance::StopCurrentAnimation()
{
    // The field is emptied before the call, so a second stop does nothing.
    if (const auto stopped = std::exchange(currentAnimation, nullptr); stopped && avatarAnimationController)
        avatarAnimationController->StopAnimation(*stopped, false);
}

void RampDragInteractionInstance::ClearData()
{
    if (item) {
        item->ResetRotation();
        item->ResetScale();
    }
    // This and the flip controller need references that the final reset clears, so the reset comes
    // last. Item() is null from then on.
    StopCurrentAnimation();
    if (flipOnDragController)
        flipOnDragController->EnableFlipController(true);
    *this = {};
}

} // namespace VidorudIvode
