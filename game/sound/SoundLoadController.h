#pragma once

#include "engine/reflection/Dictionary.h"
#include "game/core/MonoSingleton.h"
#include "game/sound/AudioClipSO.h"

namespace SoundSystem {

/// Finds the data asset of a sound. One lives in each scene.
class SoundLoadController final : public VidorudIvode::MonoSingleton<SoundLoadController> {
public:
    void Fields(engine::FieldVisitor& f) override;
    /// A sound without a folder gets that of its group.
    void Validate() override;

    /// None when there is no such sound. Before the bundle of sounds has arrived, it is sent for
    /// and will be there for a later call.
    AudioClipSO* TryGetAudioClipSO(AudioClipName name);
    engine::Task<engine::Ref<AudioClipSO>> LoadSound(AudioClipName name);
    static std::string GetAudioPath(std::string_view folder, AudioClipName name);

private:
    engine::Routine Fetch(AudioClipName name);

    std::vector<engine::Ref<AudioClipSO>> alwaysLoadedAudioClips; // at hand without the bundle
    engine::Dictionary<AudioClipName, MixerGroup> audioClipsFolders;
    std::vector<engine::Ref<AudioClipSO>> loadedAudioClips;
};

} // namespace SoundSystem
