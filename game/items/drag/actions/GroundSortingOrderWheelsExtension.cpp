/*
 * Turns wheel objects while a ground sorting action reports ground under its item. Each report
 * measures the speed from the x position and starts the turning routine if it is not running, and
 * the routine then rotates the wheels once per frame. A stop report resets the meter and ends the
 * routine.
 */
#include "game/items/drag/actions/GroundSortingOrderWheelsExtension.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Routines.h"
#include "game/core/TransformExtensions.h"
#include "game/items/drag/actions/DragActionSortingOrder.h"

#include <cmath>

namespace VidorudIvode {

void GroundSortingOrderWheelsExtension::Fields(engine::FieldVisitor& f)
{
    f("action", action);
    f("wheels", wheels);
    speedMeter.Fields(f);
    f("OnSpeedUpdate", OnSpeedUpdate);
    f("OnWheelsStop", OnWheelsStop);
}

void GroundSortingOrderWheelsExtension::Created()
{
    if (!action)
        return;
    action->OnActionUpdate.Add(this, &GroundSortingOrderWheelsExtension::UpdateSpeed);
    action->OnActionStop.Add(this, &GroundSortingOrderWheelsExtension::StopWheels);
}

void GroundSortingOrderWheelsExtension::UpdateSpeed()
{
    speedMeter.Measure(GetTransform().Position().x);
    // Reports repeat during a drag, so without this test each one would add another routine and
    // the wheels would turn faster.
    if (!engine::Routines::IsRunning(wheelAnimationCoroutine))
        wheelAnimationCoroutine = StartRoutine(TurnWheels());
    OnSpeedUpdate(speedMeter.SmoothedSpeed());
}

engine::Routine GroundSortingOrderWheelsExtension::TurnWheels()
{
    for (;;) {
        for (const engine::Ref<engine::Object>& wheel : wheels)
            if (wheel) {
                // A positive speed lowers the angle: from 10 degrees at speed 25 it becomes -15.
                // fmod keeps the sign and holds the value within one turn.
                const float angle = wheel->GetTransform().LocalAngles().z - speedMeter.SmoothedSpeed();
                TransformExtensions::SetLocalEulerAnglesZ(wheel->GetTransform(), std::fmod(angle, 360.0f));
            }
        co_await engine::NextFrame();
    }
}

void GroundSortingOrderWheelsExtension::StopWheels()
{
    speedMeter.Reset();
    // Stop reports repeat as well while no ground is found, so OnWheelsStop is sent only when the
    // wheels were turning.
    if (!engine::Routines::IsRunning(wheelAnimationCoroutine))
        return;
    OnWheelsStop();
    StopRoutine(wheelAnimationCoroutine);
}

} // namespace VidorudIvode
