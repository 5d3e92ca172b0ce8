/*
 * Supplies the random parts of a sound: each call picks anew, so repeated plays can differ in clip
 * and pitch.
 */
#include "game/sound/AudioClipSO.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/sound/SoundClip.h"
#include "game/core/names/AudioClipName.h"

namespace SoundSystem {

void AudioClipSO::Fields(engine::FieldVisitor& f)
{
    f("audioClips", audioClips);
    f("AudioClipName", name);
    f("Volume", volume);
    f("Pitch", pitch);
    f("MixerGroup", group);
}

engine::SoundClip* AudioClipSO::GetAudioClip() const
{
    return audioClips.empty() ? nullptr : engine::Random::Pick(audioClips).Get();
}

// With the default range of 1 to 1 the pitch is always 1.
float AudioClipSO::PickPitch() const { return engine::Random::Number(pitch.x, pitch.y); }

} // namespace SoundSystem
