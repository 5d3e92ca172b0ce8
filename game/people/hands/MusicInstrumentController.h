#pragma once

#include "engine/scene/Forward.h"
#include "game/core/names/AnimationName.h"

#include <string>

namespace VidorudIvode {

/// The looping sounds of the instruments that avatars play. A new one starts in sync with the others. The room's music
/// pauses meanwhile.
class MusicInstrumentController {
public:
    /// Does nothing for an animation without an instrument, and for one that this avatar sounds already.
    static void StartPlayingInstrument(const std::string& avatarID, AnimationName instrument,
                                       engine::Object& soundParent);
    /// Stops the avatar's oldest instrument sound.
    static void StopPlayingInstrument(const std::string& avatarID);
    static bool IsPlaying(const std::string& avatarID);

    /// Starts the instrument's sound without a player, in step with the others or else at its first note. The caller
    /// stops it by the returned id, which is empty for an animation without an instrument.
    static std::string StartPhrase(AnimationName instrument, engine::Object& soundParent);
};

} // namespace VidorudIvode
