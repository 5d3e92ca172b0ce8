#pragma once

#include "game/core/names/AudioClipName.h"

#include <string>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace SoundSystem {

/// What a thing plays in one of its states.
struct AudioClipState {
    AudioClipName audioClipName = AudioClipName::None;
    int state = 0;
    bool loop = false;
    bool nonSpatial = false;          // everywhere alike
    std::string currentAudioSourceID; // of the sound that plays for it

    void Fields(engine::FieldVisitor& f);
};

/// A sound that a clip of a skeleton begins and ends.
struct AudioClipNameData {
    AudioClipName audioClipName = AudioClipName::None;
    bool loop = false;
    std::string audioSourceID;

    void Fields(engine::FieldVisitor& f);
};
using AudioClipNameDataList = std::vector<AudioClipNameData>;

} // namespace SoundSystem
