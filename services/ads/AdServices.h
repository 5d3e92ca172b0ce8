#pragma once

#include "engine/core/PerRun.h"

namespace Kivorra {

// TODO(ads): build the mediation core
class AdServices {
public:
    enum class State { Disabled = 0, LoadingConfig = 1, WaitingForPrivacySettings = 2, Enabled = 3, ShowingAd = 4 };

    static void Init() {}
    static void Update() {}
    static void OnApllicationPause(bool) {}
    static State GetState() { return *state; }
    static void SetState(State newState) { *state = newState; }

private:
    static inline engine::PerRun<State> state;
};

} // namespace Kivorra
