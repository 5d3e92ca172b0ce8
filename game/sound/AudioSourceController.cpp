/*
 * Drives one sound source through playing, pausing and fading. Each method fetches the source anew
 * and gives up if it is gone. Fades are tweens on the source's object, and starting, clearing or
 * replacing a sound cancels them first, so that an old fade cannot act on the new sound. The time
 * of a pause is kept so that a resume can skip what was missed.
 */
#include "game/sound/AudioSourceController.h"

#include "engine/sound/SoundSource.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/sound/AudioClipSO.h"

#include <fmt/format.h>

#include <cmath>
#include <utility>

namespace SoundSystem {

using engine::NameOf;
using engine::SoundSource;
using engine::Tween;
using VidorudIvode::Log;
namespace Colors = VidorudIvode::Colors;
using VidorudIvode::LogArea;

namespace {
constexpr float AUDIO_CLIP_LENGTH_OFFSET = 0.0001f; // minimum distance of a start time from the clip's end
constexpr float kSourceFade = 0.5f;
} // namespace

AudioSourceController::AudioSourceController(std::string id, SoundSource& source)
    : AudioSourceControllerBase(std::move(id), source)
{
}

AudioSourceControllerBase& AudioSourceController::SetupAndPlayAudioClip(const AudioClipSO& clip, MixerGroup group)
{
    SoundSource* source = AudioSource();
    if (!source)
        return *this;
    // A fade left running would go on changing the volume, and one begun by PauseSource would
    // pause the new clip at its end.
    Tween::CancelAll(source->GetObject());
    source->GetObject().SetActive(true);
    source->SetClip(clip.GetAudioClip());
    source->loop = false;
    source->volume = clip.Volume();
    source->pitch = clip.PickPitch();
    source->group = group;
    Log::Message(fmt::format("Playing clip {} in {} mixer group.", NameOf(clip.GetAudioClipName()), NameOf(group)),
                 Colors::green, {LogArea::Sounds});
    source->Play();
    pauseTime.reset();
    return *this;
}

AudioSourceControllerBase& AudioSourceController::ClearAudioSource()
{
    SoundSource* source = AudioSource();
    if (!source)
        return *this;
    Tween::CancelAll(source->GetObject());
    source->SetClip(nullptr);
    source->GetObject().SetActive(false);
    pauseTime.reset();
    return *this;
}

// Unlike SetupAndPlayAudioClip, this leaves loop and pitch as the previous sound had them.
AudioSourceControllerBase& AudioSourceController::ReplaceSound(engine::SoundClip* clip, MixerGroup group,
                                                               Callback onReplaced)
{
    SoundSource* source = AudioSource();
    if (!source)
        return *this;
    Tween::CancelAll(source->GetObject());
    source->GetObject().SetActive(true);
    source->group = group;
    source->SetClip(clip);
    source->volume = 0;
    source->Play();
    // Called after the old tweens are cancelled, so a fade that it starts survives. Calling an
    // empty std::function would throw.
    if (onReplaced)
        onReplaced();
    pauseTime.reset();
    return *this;
}

AudioSourceControllerBase& AudioSourceController::SetLoop(bool loop)
{
    if (SoundSource* source = AudioSource())
        source->loop = loop;
    return *this;
}

AudioSourceControllerBase& AudioSourceController::SetSpatial(bool spatial)
{
    if (SoundSource* source = AudioSource())
        source->spatial = spatial;
    return *this;
}

AudioSourceControllerBase& AudioSourceController::SetVolume(float volume)
{
    if (SoundSource* source = AudioSource())
        source->volume = volume;
    return *this;
}

AudioSourceControllerBase& AudioSourceController::SetStartTime(float seconds)
{
    SoundSource* source = AudioSource();
    // Keeps the start just inside the clip: asking for 5 s in a 2 s clip gives 1.9999 s.
    if (source && source->Clip())
        source->SetPlayPosition(std::min(seconds, source->Clip()->Length() - AUDIO_CLIP_LENGTH_OFFSET));
    return *this;
}

void AudioSourceController::PauseSource(bool fadeOut)
{
    // Holding a shared pointer keeps this controller alive until the fade ends. The check runs at
    // that moment, since the sound may have ended by then; a sound that isn't playing keeps its
    // earlier pauseTime.
    const auto pause = [self = shared_from_this()] {
        if (!self->IsAudioPlaying())
            return;
        self->pauseTime = engine::Time::Now();
        self->AudioSource()->Pause();
    };
    if (fadeOut)
        FadeVolume(0, pause);
    else
        pause();
}

void AudioSourceController::UnPauseSource(bool fadeIn)
{
    SoundSource* source = AudioSource();
    // Without a recorded pause there is nothing to skip, and the sound resumes where it is.
    if (source && source->Clip() && pauseTime) {
        const double missed = engine::Time::Now() - *pauseTime;
        // Wraps past the end: a 10 s clip paused at 8 s for 5 s resumes at 13 mod 10, which is 3
        // s.
        source->SetPlayPosition(
            static_cast<float>(std::fmod(missed + source->PlayPosition(), source->Clip()->Length())));
    }
    UnPauseSourceAtPausedTime(fadeIn);
}

void AudioSourceController::UnPauseSourceAtPausedTime(bool fadeIn)
{
    SoundSource* source = AudioSource();
    if (!source)
        return;
    // Cleared so that a second UnPauseSource does not skip ahead again.
    pauseTime.reset();
    source->Resume();
    if (fadeIn)
        FadeVolume(1, {});
    else
        source->volume = 1;
}

void AudioSourceController::FadeVolume(float target, Callback onFaded)
{
    FadeVolumeDuration(target, kSourceFade, std::move(onFaded));
}

AudioSourceControllerBase& AudioSourceController::FadeVolumeDuration(float target, float seconds, Callback onFaded)
{
    SoundSource* source = AudioSource();
    if (!source)
        return *this;
    // One fade at a time, or two tweens would both write the volume. The new one starts from the
    // current volume, so reversing a half-done fade makes no jump.
    Tween::CancelAll(source->GetObject());
    Tween::Value(*source, source->volume, target, seconds, [source](float volume) {
        source->volume = volume;
    }).OnComplete(std::move(onFaded));
    return *this;
}

void AudioSourceController::SetParent(engine::Object& parent)
{
    if (SoundSource* source = AudioSource())
        source->GetObject().SetParent(&parent);
}

bool AudioSourceController::IsAudioPlaying() const { return AudioSource() && AudioSource()->IsPlaying(); }

} // namespace SoundSystem
