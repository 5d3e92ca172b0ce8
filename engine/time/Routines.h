#pragma once

#include "engine/core/Ref.h"
#include "engine/time/Routine.h"

namespace engine {

class Component;

/// Runs what was started.
class Routines {
public:
    /// Returns after the first part has run; 0 when that was all.
    static RoutineId Start(Routine routine, Component* owner);
    static void Stop(RoutineId id);
    static void StopAll(const Component& owner);
    static bool IsRunning(RoutineId id);

    static void Step();       // once a frame, after Update
    static void EndOfFrame(); // after drawing
    static void FreeEnded();  // with all that they held; never from inside one
};

} // namespace engine
