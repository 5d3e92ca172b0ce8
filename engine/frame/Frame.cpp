/*
 * Fixes the order in which the engine's systems run within a frame, and passes pause, focus and
 * quit on to them. Touches are read before pointers are dispatched, and DevGui steps between the
 * two, so hit tests see this frame's tool windows. Purge comes last, after the end-of-frame
 * routines.
 */
#include "engine/frame/Frame.h"

#include "engine/core/PerRun.h"
#include "engine/devgui/DevGui.h"
#include "engine/input/Pointer.h"
#include "engine/input/Touches.h"
#include "engine/physics/Physics.h"
#include "engine/platform/MainThread.h"
#include "engine/render/Screen.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/sound/Sound.h"
#include "engine/time/Routines.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "engine/ui/UiLayout.h"

#include <algorithm>

namespace engine {

namespace {

PerRun<float> physicsDue; // game time not yet covered by physics steps

void StepPhysics()
{
    constexpr float kMostSteps = 5; // after a hitch, the remaining time is dropped
    float& due = *physicsDue;
    // Time is counted in whole steps and the rest carries over: 0.4 steps left plus a frame of 1.8
    // makes 2.2, so two steps run and 0.2 stays. A frame worth 8 steps is cut to 5.
    due = std::min(due + Time::Delta(), kMostSteps * Time::kPhysicsStep);
    for (; due >= Time::kPhysicsStep; due -= Time::kPhysicsStep) {
        Lifecycle::PhysicsStep();
        Physics::Sync();
    }
}

void EndTouches()
{
    // Pointers are cancelled here too, so that handlers get their release before the pause or loss
    // of focus is announced, not in a later frame.
    Touches::CancelAll();
    Pointers::CancelAll();
}

} // namespace

void Frame::Step(double realSeconds)
{
    Time::Step(realSeconds);
    MainThread::Step();
    Touches::Step();
    Scenes::Step();
    Lifecycle::StartPending();
    StepPhysics();
    DevGui::Step();
    Pointers::Step();
    Lifecycle::Update();
    Tween::Step();
    Routines::Step();
    Skeleton::Step();
    Lifecycle::LateUpdate();
    UiLayout::Step();
    Sound::Step(Time::UnscaledDelta());
    Screen::Step();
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
    // Announced while the scenes are still loaded.
    Lifecycle::Quit();
    Scenes::LeaveAll();
}

} // namespace engine
