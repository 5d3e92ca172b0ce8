/*
 * Finds clip assets by name in two lists, those that are always loaded and those fetched so far,
 * and requests a missing one from the sounds bundle. Callers of TryGetAudioClipSO do not wait: the
 * request runs as a routine and leaves its result in loadedAudioClips, where a later call finds
 * it. The folder of an asset comes from audioClipsFolders, which Validate completes.
 */
#include "game/sound/SoundLoadController.h"

#include "engine/reflection/Fields.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/scenes/AssetsBundleWrapper.h"

#include <fmt/format.h>

namespace SoundSystem {

using engine::NameOf;
using engine::Ref;
using engine::Routine;
using engine::Task;
using VidorudIvode::AssetBundleNames;
using VidorudIvode::Log;
using VidorudIvode::AssetBundles::AssetsBundleWrapper;
namespace Colors = VidorudIvode::Colors;
using VidorudIvode::LogArea;

namespace {

constexpr std::string_view PATH_AUDIO_CLIPS = "Assets/Scriptable Objects/Sounds/";

AudioClipSO* FindIn(const std::vector<Ref<AudioClipSO>>& clips, AudioClipName name)
{
    // Empty references are skipped, and the first match wins.
    for (const Ref<AudioClipSO>& clip : clips)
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
    // The thousands of a clip's number select its mixer group: 2017 / 1000 is 2, so that clip gets
    // the group with value 2. New clip names must be numbered accordingly or get their own entry,
    // which is kept here.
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
    // The second lookup succeeds if the routine finishes without having to wait. Otherwise the
    // result is null, and further calls start further requests until the clip has arrived.
    StartRoutine(Fetch(name));
    return FindIn(loadedAudioClips, name);
}

// Wraps the task as a routine and drops its result, since the clip is picked up from
// loadedAudioClips.
Routine SoundLoadController::Fetch(AudioClipName name) { co_await LoadSound(name); }

Task<Ref<AudioClipSO>> SoundLoadController::LoadSound(AudioClipName name)
{
    Ref<AudioClipSO> clip;
    // Without a folder entry nothing is loaded, and the clip stays null for the error below.
    if (const MixerGroup* folder = audioClipsFolders.Find(name))
        clip = co_await AssetsBundleWrapper::LoadAsset<AudioClipSO>(GetAudioPath(NameOf(*folder), name),
                                                                    AssetBundleNames::Sounds);
    if (!clip)
        Log::Message(fmt::format("name couldn't find AudioClipSO named {} or file names don't match!", NameOf(name)),
                     Colors::red, {LogArea::Sounds});
    else if (!FindIn(loadedAudioClips, name)) // a concurrent call may have added it
        loadedAudioClips.push_back(clip);
    co_return clip;
}

std::string SoundLoadController::GetAudioPath(std::string_view folder, AudioClipName name)
{
    // Folder SFX and clip SFX_Shimmer give "Assets/Scriptable
    // Objects/Sounds/SFX/SFX_Shimmer.asset", so the asset's file name must equal the enumerator's.
    return fmt::format("{}{}/{}.asset", PATH_AUDIO_CLIPS, folder, NameOf(name));
}

} // namespace SoundSystem
