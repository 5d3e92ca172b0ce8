#pragma once

#include "engine/core/Ref.h"
#include "game/core/names/MixerGroup.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {
class Object;
class SoundClip;
class SoundSource;
} // namespace engine

namespace SoundSystem {

class AudioClipSO;

/// What a play call of the SoundManager answers: the sound that plays, or, if none does, one that
/// takes every call and does nothing. Callers need not ask which.
///
///     soundId = SoundManager::Instance()->PlaySoundSpatial(clip, GetObject())->SetLoop(true).Id();
class AudioSourceControllerBase {
public:
    using Callback = std::function<void()>;

    virtual ~AudioSourceControllerBase() = default;

    /// For StopSound; empty when that cannot stop it.
    const std::string& Id() const { return id; }
    engine::SoundSource* AudioSource() const { return audioSource.Get(); }

    virtual AudioSourceControllerBase& SetupAndPlayAudioClip(const AudioClipSO& clip, MixerGroup group) = 0;
    virtual AudioSourceControllerBase& ClearAudioSource() = 0;
    /// Begins silent: `onReplaced` fades it in.
    virtual AudioSourceControllerBase& ReplaceSound(engine::SoundClip* clip, MixerGroup group, Callback onReplaced) = 0;
    virtual AudioSourceControllerBase& SetLoop(bool loop) = 0;
    virtual AudioSourceControllerBase& SetSpatial(bool spatial) = 0;
    virtual AudioSourceControllerBase& SetVolume(float volume) = 0;
    virtual AudioSourceControllerBase& SetStartTime(float seconds) = 0;

    virtual void PauseSource(bool fadeOut) = 0;
    /// Where it would be by now, had it played on.
    virtual void UnPauseSource(bool fadeIn) = 0;
    virtual void UnPauseSourceAtPausedTime(bool fadeIn) = 0;

    /// A new fade ends the one before it, whose callback then never comes.
    virtual void FadeVolume(float target, Callback onFaded = {}) = 0;
    virtual AudioSourceControllerBase& FadeVolumeDuration(float target, float seconds, Callback onFaded = {}) = 0;

    virtual void SetParent(engine::Object& parent) = 0;
    virtual bool IsAudioPlaying() const = 0;

protected:
    AudioSourceControllerBase() = default;
    AudioSourceControllerBase(std::string id, engine::Ref<engine::SoundSource> source)
        : id(std::move(id)), audioSource(source)
    {
    }

private:
    std::string id;
    engine::Ref<engine::SoundSource> audioSource;
};

using AudioHandle = std::shared_ptr<AudioSourceControllerBase>;

} // namespace SoundSystem
