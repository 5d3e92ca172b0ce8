/*
 * Plays a clip by owning a Voice for as long as it sounds. Play and Resume go through Begin, which
 * makes the voice, sets its position and registers the source with Sound; Stop gives the voice
 * away to fade out. A paused sound has no voice, only a position in `pausedAt`, from which a new
 * voice starts later.
 */
#include "engine/sound/SoundSource.h"

#include "engine/reflection/Fields.h"
#include "engine/sound/Voice.h"

#include <algorithm>
#include <utility>

namespace engine {

SoundSource::SoundSource() = default;
SoundSource::~SoundSource() = default;

void SoundSource::Fields(FieldVisitor& f)
{
    f("clip", clip);
    f("group", group);
    f("volume", volume);
    f("pitch", pitch);
    f("loop", loop);
    f("spatial", spatial);
    f("playOnStart", playOnStart);
    f.Getter("IsPlaying", this, &SoundSource::IsPlaying);
    f.Getter("PlayPosition", this, &SoundSource::PlayPosition);
    f.Method("Play", this, &SoundSource::Play);
    f.Method("Stop", this, &SoundSource::Stop);
}

void SoundSource::Started()
{
    if (playOnStart)
        Play();
}

void SoundSource::SwitchedOn()
{
    if (std::exchange(isInterrupted, false))
        Resume();
}

void SoundSource::SwitchedOff()
{
    // Has to be read before the voice is released. A loop that was already paused does not count
    // as playing, so it is stopped here and loses its position.
    isInterrupted = loop && IsPlaying();
    isInterrupted ? Pause() : Stop();
}

void SoundSource::Play()
{
    Stop();
    Begin(0);
}

void SoundSource::Begin(float position)
{
    if (!clip || !IsOn() || !Sound::Open())
        return;
    voice = Voice::For(*clip);
    if (!voice)
        return;
    voice->SetPosition(position);
    Sound::Add(*this);
}

void SoundSource::Stop()
{
    pausedAt.reset();
    if (voice)
        Sound::LetFade(std::move(voice));
}

void SoundSource::Pause()
{
    if (!IsPlaying())
        return;
    // Stop drops the voice and clears `pausedAt`, so the position is read before it and stored
    // after it.
    const float position = PlayPosition();
    Stop();
    pausedAt = position;
}

void SoundSource::Resume()
{
    if (pausedAt)
        Begin(*std::exchange(pausedAt, std::nullopt));
}

float SoundSource::PlayPosition() const { return voice ? static_cast<float>(voice->Position()) : pausedAt.value_or(0); }

void SoundSource::SetPlayPosition(float seconds)
{
    if (IsPlaying()) {
        // The old voice fades out while a new one starts at the new position.
        Stop();
        Begin(seconds);
    } else if (pausedAt && clip) {
        pausedAt = std::clamp(seconds, 0.0f, clip->Length());
    }
}

void SoundSource::SetClip(SoundClip* newClip)
{
    Stop();
    clip = newClip;
}

void SoundSource::Run(Vec3 listener, float groupGain)
{
    // Needs a voice. A sound that is not spatial is placed at the listener, where distance does
    // not attenuate it.
    voice->Run({volume * groupGain, pitch, loop, spatial ? GetTransform().Position() - listener : Vec3{}});
}

} // namespace engine
