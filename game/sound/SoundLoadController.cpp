#include "game/sound/SoundLoadController.h"

#include "engine/assets/Assets.h"
#include "engine/reflection/Fields.h"
#include "game/core/Colors.h"
#include "game/core/Log.h"

#include <fmt/format.h>

namespace SoundSystem {

using engine::NameOf;
using VidorudIvode::Log;
namespace Colors = VidorudIvode::Colors;
using VidorudIvode::LogArea;

namespace {

constexpr std::string_view PATH_AUDIO_CLIPS = "Assets/Scriptable Objects/Sounds/";

AudioClipSO* FindIn(const std::vector<engine::Ref<AudioClipSO>>& clips, AudioClipName name)
{
    for (const engine::Ref<AudioClipSO>& clip : clips)
        if (clip && clip->GetAudioClipName() == name)
            return clip.Get();
    return nullptr;
}

} // namespace

void SoundLoadController::Fields(engine::FieldVisitor& f)
{
    f("alwaysLoadedAudioClips", alwaysLoadedAudioClips);
    f("audioClipsFolders", audioClipsFolders);
}

void SoundLoadController::Validate()
{
    for (const engine::EnumNames::Entry& entry : NamesOf(AudioClipName()).Entries())
        if (const auto name = static_cast<AudioClipName>(entry.value);
            name != AudioClipName::None && !audioClipsFolders.Contains(name))
            audioClipsFolders[name] = static_cast<MixerGroup>(entry.value / 1000);
}

AudioClipSO* SoundLoadController::TryGetAudioClipSO(AudioClipName name)
{
    if (AudioClipSO* clip = FindIn(alwaysLoadedAudioClips, name))
        return clip;
    if (AudioClipSO* clip = FindIn(loadedAudioClips, name))
        return clip;
    return LoadSound(name);
}

AudioClipSO* SoundLoadController::LoadSound(AudioClipName name)
{
    const MixerGroup* folder = audioClipsFolders.Find(name);
    auto* clip =
        folder ? dynamic_cast<AudioClipSO*>(engine::Assets::Load(GetAudioPath(NameOf(*folder), name))) : nullptr;
    if (clip)
        loadedAudioClips.emplace_back(clip);
    else
        Log::Message(fmt::format("name couldn't find AudioClipSO named {} or file names don't match!", NameOf(name)),
                     Colors::red, {LogArea::Sounds});
    return clip;
}

std::string SoundLoadController::GetAudioPath(std::string_view folder, AudioClipName name)
{
    return fmt::format("{}{}/{}.asset", PATH_AUDIO_CLIPS, folder, NameOf(name));
}

} // namespace SoundSystem
