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

    /// None when there is no such sound, or the bundle of sounds has not arrived yet.
    AudioClipSO* TryGetAudioClipSO(AudioClipName name);
    AudioClipSO* LoadSound(AudioClipName name);
    static std::string GetAudioPath(std::string_view folder, AudioClipName name);

private:
    std::vector<engine::Ref<AudioClipSO>> alwaysLoadedAudioClips; // at hand without the bundle
    engine::Dictionary<AudioClipName, MixerGroup> audioClipsFolders;
    std::vector<engine::Ref<AudioClipSO>> loadedAudioClips;
};

} // namespace SoundSystem
