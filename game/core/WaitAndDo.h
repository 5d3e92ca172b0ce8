#pragma once

#include "engine/scene/Component.h"

#include <functional>

namespace VidorudIvode {

/// Runs a callback after a delay in game time, for callers without a routine of their own. Pending calls are dropped
/// with the scene.
class WaitAndDo final : public engine::Component {
public:
    /// Creates the instance in the active scene if needed.
    static WaitAndDo& Instance();

    engine::RoutineId Wait(float time, std::function<void()> onComplete);
    /// Cancelled when `source` is destroyed or switched off.
    static engine::RoutineId Wait(float time, std::function<void()> onComplete, engine::Component& source);
    engine::RoutineId WaitNextFrame(std::function<void()> onComplete) { return Wait(0, std::move(onComplete)); }
    void Stop(engine::RoutineId id) { StopRoutine(id); }
    static void Stop(engine::RoutineId id, engine::Component& source) { source.StopRoutine(id); }

    void Created() override;
};

} // namespace VidorudIvode
