/*
 * Runs callbacks after a delay by starting a Delay routine on a component: the shared instance, or
 * a source the caller names. The component that starts the routine decides how long the pending
 * call can live.
 */
#include "game/core/WaitAndDo.h"

#include "engine/core/PerRun.h"

namespace VidorudIvode {

namespace {

engine::PerRun<engine::Ref<WaitAndDo>> instance;

engine::Routine Delay(float time, std::function<void()> onComplete)
{
    co_await engine::Seconds(time);
    if (onComplete)
        onComplete();
}

} // namespace

WaitAndDo& WaitAndDo::Instance()
{
    if (!*instance)
        engine::NewObject("WaitAndDo").Add<WaitAndDo>();
    // Relies on Add having run Created, which fills the reference.
    return **instance;
}

void WaitAndDo::Created()
{
    // A second instance removes its own object and leaves the reference on the first.
    if (*instance && *instance != this)
        engine::Destroy(GetObject());
    else
        *instance = this;
}

engine::RoutineId WaitAndDo::Wait(float time, std::function<void()> onComplete)
{
    return StartRoutine(Delay(time, std::move(onComplete)));
}

engine::RoutineId WaitAndDo::Wait(float time, std::function<void()> onComplete, engine::Component& source)
{
    return source.StartRoutine(Delay(time, std::move(onComplete)));
}

} // namespace VidorudIvode
