#pragma once

#include "engine/core/Event.h"
#include "game/core/names/AvatarEnums.h"

namespace VidorudIvode {

/// Whether an avatar is standing, sitting, being held or in the avatar bar.
class AvatarStateController {
public:
    AvatarState State() const { return currentAvatarState; }
    void SetAvatarState(AvatarState state)
    {
        currentAvatarState = state;
        OnStateChanged(state);
    }
    engine::Event<AvatarState> OnStateChanged; // raised even if the state is unchanged

private:
    AvatarState currentAvatarState = AvatarState::Idle;
};

} // namespace VidorudIvode
