#pragma once

#include "engine/scene/Forward.h"
#include "game/core/names/Forward.h"
#include "game/sound/Sounds.h"

namespace SoundSystem {

/// A non-spatial loop that silences the room's music while it plays.
class AlarmLoop {
public:
    /// Does nothing when it is in that state already.
    void SetRinging(bool ringing, AudioClipName clip, const engine::Component& alarm);

private:
    LoopingSound loop;
    bool isRinging = false; // also while sound is switched off, when there is no loop
};

} // namespace SoundSystem
