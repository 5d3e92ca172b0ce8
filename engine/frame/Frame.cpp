#include "engine/frame/Frame.h"

#include "engine/input/Pointer.h"
#include "engine/input/Touches.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/time/Routines.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"

namespace engine {

namespace {

void EndTouches()
{
    Touches::CancelAll();
    Pointers::CancelAll();
}

} // namespace

void Frame::Step(double realSeconds)
{
    Time::Step(realSeconds);
    Touches::Step();
    Scenes::Step();
    Lifecycle::StartPending();
    Pointers::Step();
    Lifecycle::Update();
    Tween::Step();
    Routines::Step();
    Lifecycle::LateUpdate();
    Sound::Step(realSeconds);
    Routines::EndOfFrame();
    Lifecycle::Purge();
}

void Frame::Pause(bool paused)
{
    if (paused)
        EndTouches();
    Lifecycle::Pause(paused);
    Sound::Pause(paused);
}

void Frame::Focus(bool focused)
{
    if (!focused)
        EndTouches();
    Lifecycle::Focus(focused);
}

void Frame::Quit()
{
    Lifecycle::Quit();
    Scenes::LeaveAll();
}

} // namespace engine
