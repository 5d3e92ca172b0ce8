#pragma once

#include "engine/reflection/Dictionary.h"
#include "game/core/MonoSingleton.h"
#include "game/sound/AudioClipSO.h"

namespace SoundSystem {

/// Looks up AudioClipSO assets by name. Every scene has one.
class SoundLoadController final : public VidorudIvode::MonoSingleton<SoundLoadController> {
public:
    void Fields(engine::FieldVisitor& f) override;
    /// A sound without a folder entry uses the folder of its mixer group.
    void Validate() override;

    /// Null if there is no such sound. Also null before the sounds bundle has loaded; the sound is then requested for a
    /// later call.
    AudioClipSO* TryGetAudioClipSO(AudioClipName name);
    engine::Task<engine::Ref<AudioClipSO>> LoadSound(AudioClipName name);
    static std::string GetAudioPath(std::string_view folder, AudioClipName name);

private:
    engine::Routine Fetch(AudioClipName name);

    std::vector<engine::Ref<AudioClipSO>> alwaysLoadedAudioClips; // available without the bundle
    engine::Dictionary<AudioClipName, MixerGroup> audioClipsFolders;
    std::vector<engine::Ref<AudioClipSO>> loadedAudioClips;
};

} // namespace SoundSystem
