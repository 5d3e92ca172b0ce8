/*
 * Moves a platform along the line between two points, with its place kept as a fraction from 0 to
 * 1. Pointer events only set flags on the two buttons; Update turns those flags into steps, and
 * MoveTo applies each step to the transform, the lights and the shadow. Frames are requested by a
 * press and given up once no pointer is down, so an idle lift does no work per frame.
 */
#include "game/locations/hospital/rooftop/LiftController.h"

#include "engine/input/Pointer.h"
#include "engine/time/Time.h"
#include "game/core/Switches.h"
#include "game/core/TransformExtensions.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/drag/PointerEnterExitEventHandler.h"

using engine::PointerEvent;
using engine::Vec3;

namespace VidorudIvode {

void LiftController::Fields(engine::FieldVisitor& f)
{
    f("bottomPoint", bottomPoint);
    f("topPoint", topPoint);
    f("liftTransform", liftTransform);
    f("downClickPointerEvents", down.pointerEvents);
    f("upClickPointerEvents", up.pointerEvents);
    f("downPointerHandler", down.pointerHandler);
    f("upPointerHandler", up.pointerHandler);
    f("downButtonLight", down.light);
    f("upButtonLight", up.light);
    f("moveSpeed", moveSpeed);
    f("savableComponent", savableComponent);
    f("shadowTransform", shadowTransform);
    f("shadowRenderer", shadowRenderer);
    f.Shown("isMovingUp", up.isMoving);
    f.Shown("isMovingDown", down.isMoving);
    f.Getter("GetNormalizedPosition", this, &LiftController::GetNormalizedPosition);
}

void LiftController::Started()
{
    // A saved fraction moves the platform; without one, the fraction is read from where the scene
    // put the platform.
    if (savableComponent && savableComponent->GetSavedData())
        MoveTo(savableComponent->GetSavedData()->normalizedPosition);
    else
        currentNormalizedPosition = MeasurePosition();
    Connect(down);
    Connect(up);
    // MoveTo has done this for a restored lift, but the measured branch has not.
    UpdateLightsAndShadow();
    SetFrames(false);
}

void LiftController::Connect(Button& button)
{
    // The handlers keep a reference to the button, so Connect must be given a member of this
    // controller, not a local.
    button.pointerHandler->OnPointerEnterAction.Add(this, [&button] { button.isPointerOver = true; });
    button.pointerHandler->OnPointerExitAction.Add(this, [&button] { button.isPointerOver = false; });
    button.pointerEvents->OnPointerDownActions.Add(this, [this, &button](const PointerEvent&) {
        // A press counts as being over the button, so a drag event that arrives before any enter
        // event does not stop the lift.
        button.isMoving = button.isPointerOver = true;
        SetFrames(true);
    });
    button.pointerEvents->OnPointerUpActions.Add(this, [&button](const PointerEvent&) { button.isMoving = false; });
    button.pointerEvents->OnDragActions.Add(this, [&button](const PointerEvent&) {
        // Leaving the button stops the lift at the next drag event. Sliding back on does not
        // restart it, since only a press sets isMoving.
        if (!button.isPointerOver)
            button.isMoving = false;
    });
}

void LiftController::Update()
{
    // Also clears a flag whose button got no release event.
    if (!engine::Pointers::IsAnyPressed()) {
        up.isMoving = down.isMoving = false;
        return SetFrames(false);
    }
    // Turns units into a fraction of the way: speed 2, a frame of 0.02 s and a travel of 10 give
    // 0.004.
    const float step = moveSpeed * engine::Time::Delta() / Travel().Length();
    if (up.isMoving && currentNormalizedPosition < 1)
        MoveTo(currentNormalizedPosition + step);
    else if (down.isMoving && currentNormalizedPosition > 0)
        MoveTo(currentNormalizedPosition - step);
}

Vec3 LiftController::Travel() const
{
    return topPoint->GetTransform().Position() - bottomPoint->GetTransform().Position();
}

float LiftController::MeasurePosition() const
{
    constexpr float kNoTravel = 0.001f;
    const Vec3 travel = Travel(),
               way = liftTransform->GetTransform().Position() - bottomPoint->GetTransform().Position();
    // Projects the platform onto the line, so sideways offset is ignored: travel (0, 10) and way
    // (1, 4) give 40 / 100 = 0.4. Points that nearly coincide give 0 instead of a division by
    // almost nothing.
    return travel.LengthSquared() <= kNoTravel ? 0 : engine::Clamp01(Dot(way, travel) / travel.LengthSquared());
}

void LiftController::MoveTo(float position)
{
    // A step past the end is cut off, so 0.998 + 0.004 becomes exactly 1 and Update's range test
    // then stops the lift.
    currentNormalizedPosition = engine::Clamp01(position);
    TransformExtensions::SetPosition(liftTransform->GetTransform(),
                                     bottomPoint->GetTransform().Position() + Travel() * currentNormalizedPosition);
    UpdateLightsAndShadow();
}

void LiftController::UpdateLightsAndShadow() const
{
    // The lights go out within 0.01 of an end, slightly before Update stops accepting movement
    // that way.
    SetShown(down.light, currentNormalizedPosition > 0.01f);
    SetShown(up.light, currentNormalizedPosition < 0.99f);
    if (shadowTransform)
        TransformExtensions::SetXPosition(shadowTransform->GetTransform(), liftTransform->GetTransform().Position().x);
    // The shadow fades from full alpha at the bottom to half at the top; at 0.4 it is 0.8.
    if (shadowRenderer)
        shadowRenderer->SetColor(shadowRenderer->GetColor().WithAlpha(1 - 0.5f * currentNormalizedPosition));
}

} // namespace VidorudIvode
