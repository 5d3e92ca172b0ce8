/*
 * Forwards short sound calls to the SoundManager, or drops them when the name is None or no
 * manager exists. One-shots also pass a restore check; loops skip it, so a loop can start while
 * saved things are put back. A LoopingSound keeps only the source's ID, and a non-empty ID means
 * that a loop is held.
 */
#include "game/sound/Sounds.h"

#include "engine/scene/Object.h"
#include "game/core/names/AudioClipName.h"
#include "game/saving/SavableItemsManager.h"
#include "game/sound/SoundManager.h"

#include <utility>

namespace SoundSystem {

namespace {

SoundManager* ManagerFor(AudioClipName name)
{
    return name == AudioClipName::None ? nullptr : SoundManager::Instance();
}

/// Null also while the room's things are being put back in place: that is silent.
SoundManager* ManagerForOneShot(AudioClipName name)
{
    using VidorudIvode::SavableItemsManager;
    // Without a SavableItemsManager nothing is being restored, so the sound plays; with one, it
    // stays silent until OnItemsLoaded has fired.
    const bool isRestoring = SavableItemsManager::Instance() && !SavableItemsManager::OnItemsLoaded().HasFired();
    return isRestoring ? nullptr : ManagerFor(name);
}

} // namespace

void PlayAt(AudioClipName name, const engine::Component& source)
{
    if (SoundManager* sounds = ManagerForOneShot(name))
        sounds->PlaySoundSpatial(name, source.GetTransform().Position().XY());
}

void PlayOn(AudioClipName name, const engine::Component& source)
{
    if (SoundManager* sounds = ManagerForOneShot(name))
        sounds->PlaySoundSpatial(name, source.GetObject());
}

void PlayEverywhere(AudioClipName name)
{
    if (SoundManager* sounds = ManagerForOneShot(name))
        sounds->PlaySound(name);
}

void LoopingSound::StartEverywhere(AudioClipName name)
{
    if (SoundManager* sounds = ManagerFor(name); sounds && audioSourceId.empty())
        audioSourceId = sounds->PlayLoop(name)->Id();
}

void LoopingSound::Start(AudioClipName name, const engine::Component& source)
{
    if (SoundManager* sounds = ManagerFor(name); sounds && audioSourceId.empty())
        audioSourceId = sounds->PlayLoop(name, &source.GetObject())->Id();
}

void LoopingSound::FadeIn(AudioClipName name, const engine::Component& source, float volume)
{
    SoundManager* sounds = ManagerFor(name);
    if (!sounds || !audioSourceId.empty())
        return;
    const AudioHandle loop = sounds->PlayLoop(name, &source.GetObject());
    // Silence is set before the fade, or the loop would start at the volume PlayLoop gave it.
    loop->SetVolume(0).FadeVolumeDuration(volume, SoundManager::DEFAULT_FADE_DURATION);
    audioSourceId = loop->Id();
}

void LoopingSound::Stop()
{
    // The ID is cleared even without a manager, so a later Start isn't blocked.
    const std::string id = std::exchange(audioSourceId, {});
    if (SoundManager* sounds = SoundManager::Instance(); sounds && !id.empty())
        sounds->StopSound(id);
}

} // namespace SoundSystem
