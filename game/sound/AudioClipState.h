#pragma once

#include "game/core/names/Forward.h"

#include <string>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace SoundSystem {

/// The sound that an object plays in one of its states.
struct AudioClipState {
    AudioClipName audioClipName{};
    int state = 0;
    bool loop = false;
    bool nonSpatial = false;          // not positional
    std::string currentAudioSourceID; // id of the playing sound

    void Fields(engine::FieldVisitor& f);
};

/// A sound that a skeleton clip starts and stops.
struct AudioClipNameData {
    AudioClipName audioClipName{};
    bool loop = false;
    std::string audioSourceID;

    void Fields(engine::FieldVisitor& f);
};
using AudioClipNameDataList = std::vector<AudioClipNameData>;

} // namespace SoundSystem
