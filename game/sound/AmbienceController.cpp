/*
 * Keeps a set of looping sounds in step with the day cycle. Started plays those due in the current
 * cycle, and each later change runs Play again, which stops the sounds that are no longer due. A
 * scene change fades out whatever has been played.
 */
#include "game/sound/AmbienceController.h"

#include "engine/reflection/Fields.h"
#include "engine/sound/SoundSource.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/SceneNames.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/SoundManager.h"

#include <algorithm>

using LightsSystem::DayCycle;
using LightsSystem::GlobalLightsData;

namespace SoundSystem {

void AmbienceController::AmbienceSound::Fields(engine::FieldVisitor& f)
{
    f("UseSpecificDayCycles", useSpecificDayCycles);
    f("SpecificToDayCycles", specificToDayCycles);
    f("AudioClipName", audioClipName);
    f("AudioSource", audioSource);
}

void AmbienceController::Fields(engine::FieldVisitor& f) { f("ambienceSounds", ambienceSounds); }

void AmbienceController::SwitchedOn() { GlobalLightsData::OnDayCycleChanged().Add(this, &AmbienceController::Play); }
void AmbienceController::SwitchedOff()
{
    GlobalLightsData::OnDayCycleChanged().Remove(this, &AmbienceController::Play);
}

void AmbienceController::Started()
{
    // The event reports only changes, so the cycle that already holds at the start is played
    // directly below.
    if (auto* scenes = VidorudIvode::ScenesManagement::Instance())
        scenes->OnSceneChange.Add(this, &AmbienceController::FadeOut);
    Play(GlobalLightsData::GetDayCycle());
}

void AmbienceController::Play(DayCycle dayCycle)
{
    SoundManager* sounds = SoundManager::Instance();
    for (AmbienceSound& sound : ambienceSounds) {
        if (!sound.audioSource)
            continue;
        // A limited sound with an empty list of cycles is never due.
        const bool isDue = !sound.useSpecificDayCycles ||
                           std::ranges::find(sound.specificToDayCycles, dayCycle) != sound.specificToDayCycles.end();
        if (!isDue) {
            sound.audioSource->Stop();
        } else if (sounds) {
            sound.playing = sounds->PlaySoundAudioSource(*sound.audioSource, sound.audioClipName);
            // Comes after the play call, because SetupAndPlayAudioClip turns looping off. The
            // handle ignores calls if nothing was played, so it needs no check.
            sound.playing->SetLoop(true);
        }
    }
}

void AmbienceController::FadeOut(VidorudIvode::SceneNames, VidorudIvode::SceneNames)
{
    // An entry that has never been due has no handle yet and is skipped.
    for (const AmbienceSound& sound : ambienceSounds)
        if (sound.playing)
            sound.playing->FadeVolume(0);
}

} // namespace SoundSystem
