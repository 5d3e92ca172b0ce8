/*
 * Starts and stops sounds described by an AudioClipState, which the caller owns and which stores
 * the ID of the running source. That ID links both calls and blocks a second start.
 */
#include "game/sound/SoundPlayer.h"

#include "engine/reflection/Fields.h"
#include "game/sound/SoundManager.h"

#include <utility>

namespace SoundSystem {

void SoundPlayer::Fields(engine::FieldVisitor& f)
{
    f("playOnStart", playOnStart);
    f("audioClipState", audioClipState);
}

void SoundPlayer::Started()
{
    if (playOnStart)
        StartRoutine(PlayAfterFrame());
}

engine::Routine SoundPlayer::PlayAfterFrame()
{
    co_await engine::EndOfFrame();
    PlaySound(audioClipState);
}

void SoundPlayer::PlaySound(AudioClipState& sound)
{
    SoundManager* sounds = SoundManager::Instance();
    if (!sounds || !sound.currentAudioSourceID.empty())
        return;
    engine::Object* parent = sound.nonSpatial ? nullptr : &GetObject();
    // Loop takes precedence over the one-shots; a null parent makes either kind non-spatial.
    const AudioHandle handle = sound.loop ? sounds->PlayLoop(sound.audioClipName, parent)
                               : parent   ? sounds->PlaySoundSpatial(sound.audioClipName, *parent)
                                          : sounds->PlaySound(sound.audioClipName);
    sound.currentAudioSourceID = handle->Id();
}

void SoundPlayer::StopSound(AudioClipState& sound)
{
    // Emptying the ID lets the same state play again; without a manager it is kept.
    if (SoundManager* sounds = SoundManager::Instance())
        sounds->StopSound(std::exchange(sound.currentAudioSourceID, {}));
}

} // namespace SoundSystem
