#include "engine/frame/Frame.h"

#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Routines.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"

namespace engine
{

void Frame::Step(double realSeconds)
{
    Time::Step(realSeconds);
    Scenes::Step();
    Lifecycle::StartPending();
    Lifecycle::Update();
    Tween::Step();
    Routines::Step();
    Lifecycle::LateUpdate();
    Routines::EndOfFrame();
    Lifecycle::Purge();
}

void Frame::Pause(bool paused) { Lifecycle::Pause(paused); }
void Frame::Focus(bool focused) { Lifecycle::Focus(focused); }

void Frame::Quit()
{
    Lifecycle::Quit();
    Scenes::LeaveAll();
}

} // namespace engine
