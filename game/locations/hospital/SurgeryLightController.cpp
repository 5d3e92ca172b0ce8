/*
 * Moves the carriage and the head of a lamp after a finger, and saves where they stand. For each
 * grip, the grab binds one finger, the drag only sets a target, and the release frees the finger
 * and marks the state as modified. Update then moves the parts towards their targets, and asks for
 * further frames only while a target is left. The carriage glides on to its last target after the
 * release, while the head stops at once.
 */
#include "game/locations/hospital/SurgeryLightController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Time.h"
#include "game/core/MathHelper.h"
#include "game/core/TransformExtensions.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/clicks/ClickPointerEvents.h"

#include <algorithm>
#include <cmath>

using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

namespace {

// False while nothing is grabbed, and for a second finger, so that neither can drag or release a
// grip.
bool IsTracked(const std::optional<InputHandler>& finger, const engine::PointerEvent& event)
{
    return finger && finger->HasSameId(event);
}

} // namespace

void SurgeryLightController::Fields(engine::FieldVisitor& f)
{
    f("movementPointer", movementPointer);
    f("movementGO", movementGO);
    f("minPos", minPos);
    f("maxPos", maxPos);
    f("moveSpeed", moveSpeed);
    f("rotationPointer", rotationPointer);
    f("rotationGO", rotationGO);
    f("rotationRange", rotationRange);
    f("rotationSpeed", rotationSpeed);
    f("lightClickhandler", lightClickhandler);
}

// Places both parts at once, without targets and without clamping to minPos, maxPos or
// rotationRange.
void SurgeryLightController::Restore(const SurgeryLightData& record)
{
    TransformExtensions::SetPosition(movementGO->GetTransform(), record.currPos);
    TransformExtensions::SetLocalEulerAngles(rotationGO->GetTransform(), record.currRot);
}

SurgeryLightData SurgeryLightController::State() const
{
    return {movementGO->GetTransform().Position(), rotationGO->GetTransform().LocalAngles()};
}

void SurgeryLightController::Started()
{
    movementPointer->OnPointerDownActions.Add(this, &SurgeryLightController::GrabCarriage);
    movementPointer->OnDragActions.Add(this, &SurgeryLightController::DragCarriage);
    movementPointer->OnPointerUpActions.Add(this, &SurgeryLightController::ReleaseCarriage);
    rotationPointer->OnPointerDownActions.Add(this, &SurgeryLightController::GrabHead);
    rotationPointer->OnDragActions.Add(this, &SurgeryLightController::DragHead);
    rotationPointer->OnPointerUpActions.Add(this, &SurgeryLightController::ReleaseHead);
}

void SurgeryLightController::Update()
{
    if (movementTarget)
        SlideCarriage();
    if (rotationTarget)
        TurnHead();
    // Evaluated after SlideCarriage, which clears its target on arrival, so an idle lamp stops
    // asking for frames.
    SetFrames(movementTarget || rotationTarget);
}

// The carriage

void SurgeryLightController::GrabCarriage(const PointerEvent& event)
{
    if (movementInputHandler)
        return;
    movementInputHandler.emplace().SetTouchId(event);
    // Keeps the carriage from jumping under the finger. Grabbed at x 2.5 with the carriage at 3,
    // the offset is 0.5, and a finger at 4 then wants 4.5.
    movementClickOffset = movementGO->GetTransform().Position().XY() - movementInputHandler->GetWorldPos();
}

void SurgeryLightController::DragCarriage(const PointerEvent& event)
{
    if (!IsTracked(movementInputHandler, event))
        return;
    const Vec2 wanted = movementInputHandler->GetWorldPos() + movementClickOffset;
    const Vec3 min = minPos->GetTransform().Position(), max = maxPos->GetTransform().Position();
    // std::clamp needs min to be no greater than max on both axes, so minPos must be the lower
    // left corner.
    movementTarget = {std::clamp(wanted.x, min.x, max.x), std::clamp(wanted.y, min.y, max.y)};
    SetFrames(true);
}

void SurgeryLightController::ReleaseCarriage(const PointerEvent& event)
{
    if (!IsTracked(movementInputHandler, event))
        return;
    // movementTarget stays set, so the carriage still finishes its slide.
    movementInputHandler.reset();
    isModified = ComponentState::Modified;
}

void SurgeryLightController::SlideCarriage()
{
    engine::Transform& carriage = movementGO->GetTransform();
    const Vec2 next =
        MathHelper::MoveTowards(carriage.Position().XY(), *movementTarget, moveSpeed * engine::Time::Delta());
    TransformExtensions::SetPosition(carriage, {next, 0}, TransformActionTag::OnDrag);
    // The exact comparison relies on MoveTowards returning the target itself in its last step.
    if (next == *movementTarget)
        movementTarget.reset();
}

// The head

void SurgeryLightController::GrabHead(const PointerEvent& event)
{
    if (!rotationInputHandler)
        rotationInputHandler.emplace().SetTouchId(event);
}

void SurgeryLightController::DragHead(const PointerEvent& event)
{
    if (!IsTracked(rotationInputHandler, event))
        return;
    // Set by the first drag and not by the grab, so a press without a drag leaves the click
    // unblocked.
    lightClickhandler->BlockClick = true;
    const Vec2 way = rotationInputHandler->GetWorldPos() - rotationGO->GetTransform().Position().XY();
    const float angle = std::atan2(way.x, -way.y) * engine::kDegrees; // 0 is straight down
    // With the default range, a finger one unit right and one below gives 45 and is kept; one
    // level to the right gives 90 and is cut to 45.
    rotationTarget = std::clamp(angle, rotationRange.x, rotationRange.y);
    SetFrames(true);
}

/// The click handler has subscribed earlier, so it still finds this release blocked.
void SurgeryLightController::ReleaseHead(const PointerEvent& event)
{
    if (!IsTracked(rotationInputHandler, event))
        return;
    rotationInputHandler.reset();
    rotationTarget.reset();
    lightClickhandler->BlockClick = false;
    isModified = ComponentState::Modified;
}

/// Normalised linear interpolation of two rotations about z, which works on half angles.
void SurgeryLightController::TurnHead() const
{
    engine::Transform& head = rotationGO->GetTransform();
    const float angle = head.LocalAngles().z;
    const float half = engine::AngleStep(angle, *rotationTarget) * engine::kRadians / 2;
    // Clamp01 keeps a long frame from turning past the target. For a step of 40 degrees and a
    // share of 0.1, the mix is about (0.994, 0.034), which is 1.97 degrees, or 3.94 after
    // doubling.
    const Vec2 mixed =
        Lerp(Vec2{1, 0}, Vec2{std::cos(half), std::sin(half)}, engine::Clamp01(rotationSpeed * engine::Time::Delta()));
    head.SetLocalAngles({0, 0, angle + 2 * std::atan2(mixed.y, mixed.x) * engine::kDegrees});
}

} // namespace VidorudIvode
