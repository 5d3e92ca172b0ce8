#pragma once

#include "engine/core/Ref.h"
#include "engine/time/Routine.h"

namespace engine {

class Component;

/// The scheduler of routines.
class Routines {
public:
    /// Runs the routine up to its first wait; returns 0 if it finished without one.
    static RoutineId Start(Routine routine, Component* owner);
    static void Stop(RoutineId id);
    static void StopAll(const Component& owner);
    static bool IsRunning(RoutineId id);

    static void Step();       // once a frame, after Update
    static void EndOfFrame(); // after drawing
    static void FreeEnded();  // destroys ended routines and their locals; never call it from a routine
};

} // namespace engine
