#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <string>

namespace VidorudIvode {

/// Calls back after some game time, for those who keep no routine of their own. What waits here
/// ends with the scene.
class WaitAndDo final : public engine::Component {
public:
    /// Makes the runner in the active scene when there is none.
    static WaitAndDo& Instance();

    engine::RoutineId Wait(float time, std::function<void()> onComplete);
    /// Ends with `source`, or when that is switched off.
    static engine::RoutineId Wait(float time, std::function<void()> onComplete, engine::Component& source);
    engine::RoutineId WaitNextFrame(std::function<void()> onComplete) { return Wait(0, std::move(onComplete)); }
    void Stop(engine::RoutineId id) { StopRoutine(id); }
    static void Stop(engine::RoutineId id, engine::Component& source) { source.StopRoutine(id); }

    void Created() override;
};

/// Letters of either case and digits.
class RandomKeyGenerator {
public:
    static std::string GetRandomKey(int keyLength);
};

} // namespace VidorudIvode
