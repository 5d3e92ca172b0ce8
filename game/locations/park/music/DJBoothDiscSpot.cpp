/*
 * Turns a disc by adding to the z angle of a transform frame by frame, at a speed that climbs,
 * holds or falls with the current state. StartSpinning and StopSpinning set the state and switch
 * frame updates on; Update then moves the speed, changes the state when a limit is reached and
 * switches the updates off once the disc rests. GramophoneController drives such a spot from click
 * states 1 and 0.
 */
#include "game/locations/park/music/DJBoothDiscSpot.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Time.h"
#include "game/items/clicks/ClickActionStateChanger.h"

#include <algorithm>
#include <cmath>

namespace VidorudIvode {

void DJBoothDiscSpot::Fields(engine::FieldVisitor& f)
{
    f("spinSpeed", spinSpeed);
    f("spinAcceleration", spinAcceleration);
    f("rotationTransform", rotationTransform);
    f.Shown("currentState", currentState);
    f.Shown("currentSpinSpeed", currentSpinSpeed);
}

void DJBoothDiscSpot::StartSpinning(bool immediate)
{
    currentState = immediate ? State::Playing : State::Starting;
    if (immediate)
        currentSpinSpeed = spinSpeed;
    SetFrames(true);
}

void DJBoothDiscSpot::StopSpinning(bool immediate)
{
    currentState = immediate ? State::Empty : State::Stopping;
    if (immediate)
        currentSpinSpeed = 0;
    SetFrames(true);
}

void DJBoothDiscSpot::ResetRotation()
{
    if (rotationTransform)
        rotationTransform->GetTransform().SetLocalAngles({});
}

void DJBoothDiscSpot::Update()
{
    const float delta = engine::Time::Delta();
    if (currentState == State::Starting) {
        // The cap lands exactly on spinSpeed, so the equality test below holds. With a speed of
        // 90, an acceleration of 60 and frames of 0.5 s, it goes 30, 60, 90 and then Playing.
        currentSpinSpeed = std::min(currentSpinSpeed + spinAcceleration * delta, spinSpeed);
        if (currentSpinSpeed == spinSpeed)
            currentState = State::Playing;
    } else if (currentState == State::Stopping) {
        currentSpinSpeed -= spinAcceleration * delta;
        // The immediate stop also turns frames on again; the Empty check below turns them off in
        // the same call.
        if (currentSpinSpeed <= 0)
            StopSpinning(true);
    }

    if (currentState == State::Empty)
        return SetFrames(false);
    if (rotationTransform) {
        engine::Transform& transform = rotationTransform->GetTransform();
        const engine::Vec3 angles = transform.LocalAngles();
        // The remainder keeps the angle within one turn: 350 plus 20 gives 10.
        transform.SetLocalAngles(angles.WithZ(std::fmod(angles.z + currentSpinSpeed * delta, 360.0f)));
    }
}

void GramophoneController::Fields(engine::FieldVisitor& f)
{
    f("discSpot", discSpot);
    f("clickActionStateChanger", clickActionStateChanger);
}

void GramophoneController::Created()
{
    clickActionStateChanger->OnClickStateChanged.Add(this, &GramophoneController::OnClickStateChanged);
}

void GramophoneController::Started()
{
    if (clickActionStateChanger->CurrentState() == 1)
        discSpot->StartSpinning(true);
}

void GramophoneController::OnClickStateChanged(int state, bool)
{
    if (state == 1)
        discSpot->StartSpinning(false);
    else if (state == 0)
        discSpot->StopSpinning(false);
}

} // namespace VidorudIvode
