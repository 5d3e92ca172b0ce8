#pragma once

#include "engine/core/Event.h"
#include "game/core/names/AvatarEnums.h"

namespace VidorudIvode {

/// Whether a person stands, sits, is held or waits in the avatar bar.
class AvatarStateController {
public:
    AvatarState State() const { return currentAvatarState; }
    void SetAvatarState(AvatarState state)
    {
        currentAvatarState = state;
        OnStateChanged(state);
    }
    engine::Event<AvatarState> OnStateChanged; // also to the same state

private:
    AvatarState currentAvatarState = AvatarState::Idle;
};

} // namespace VidorudIvode
