#include "game/items/drag/actions/GroundSortingOrderWheelsExtension.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Routines.h"
#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"
#include "game/items/drag/actions/DragActionSortingOrder.h"

#include <algorithm>
#include <cmath>

namespace VidorudIvode {

namespace {

constexpr float kMaxSpeed = 30;

} // namespace

void GroundSortingOrderWheelsExtension::Fields(engine::FieldVisitor& f)
{
    f("action", action);
    f("wheels", wheels);
    f("smoothingSpeed", smoothingSpeed);
    f("averagingPeriod", averagingPeriod);
    f("OnSpeedUpdate", OnSpeedUpdate);
    f("OnWheelsStop", OnWheelsStop);
    f.Shown("currentSmoothedSpeed", currentSmoothedSpeed);
    f.Shown("clampSpeed", clampSpeed);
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
    const PositionRecord now{GetTransform().Position().x, engine::Time::Now()};
    positionHistory.push_back(now);
    while (positionHistory.size() > 1 && now.time - positionHistory.front().time > averagingPeriod)
        positionHistory.pop_front();

    const PositionRecord& oldest = positionHistory.front();
    const auto elapsed = static_cast<float>(now.time - oldest.time);
    clampSpeed = elapsed > 0 ? std::min(std::abs(now.positionX - oldest.positionX) / elapsed, kMaxSpeed) : 0;
    currentSmoothedSpeed =
        engine::Lerp(currentSmoothedSpeed, clampSpeed, engine::Clamp01(engine::Time::Delta() * smoothingSpeed));

    if (!engine::Routines::IsRunning(wheelAnimationCoroutine))
        wheelAnimationCoroutine = StartRoutine(TurnWheels());
    OnSpeedUpdate(currentSmoothedSpeed);
}

engine::Routine GroundSortingOrderWheelsExtension::TurnWheels()
{
    for (;;) {
        for (const engine::Ref<engine::Object>& wheel : wheels)
            if (wheel) {
                const float angle = wheel->GetTransform().LocalAngles().z - currentSmoothedSpeed;
                TransformExtensions::SetLocalEulerAnglesZ(wheel->GetTransform(), std::fmod(angle, 360.0f));
            }
        co_await engine::NextFrame();
    }
}

void GroundSortingOrderWheelsExtension::StopWheels()
{
    currentSmoothedSpeed = clampSpeed = 0;
    positionHistory.clear();
    if (!engine::Routines::IsRunning(wheelAnimationCoroutine))
        return;
    OnWheelsStop();
    StopRoutine(wheelAnimationCoroutine);
}

} // namespace VidorudIvode
