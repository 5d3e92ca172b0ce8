#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Vec.h"
#include "game/core/names/Forward.h"
#include "game/core/names/MixerGroup.h"

#include <vector>

namespace engine {
class SoundClip;
}

namespace SoundSystem {

/// A named sound: the clips to pick from, and their playback settings.
class AudioClipSO final : public engine::Asset {
public:
    void Fields(engine::FieldVisitor& f) override;

    /// A random clip; null if there are none.
    engine::SoundClip* GetAudioClip() const;
    AudioClipName GetAudioClipName() const { return name; }
    float Volume() const { return volume; }
    /// Random pitch for one playback.
    float PickPitch() const;
    MixerGroup GetMixerGroup() const { return group; }

private:
    std::vector<engine::Ref<engine::SoundClip>> audioClips;
    AudioClipName name{};
    float volume = 1;
    engine::Vec2 pitch{1, 1}; // lowest and highest
    MixerGroup group = MixerGroup::Master;
};

} // namespace SoundSystem
