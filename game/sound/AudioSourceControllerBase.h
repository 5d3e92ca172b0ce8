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

/// Handle returned by SoundManager's play calls. If no sound was played it is a null object that
/// ignores all calls, so callers need no check.
///
///     soundId = SoundManager::Instance()->PlaySoundSpatial(clip, GetObject())->SetLoop(true).Id();
class AudioSourceControllerBase {
public:
    using Callback = std::function<void()>;

    virtual ~AudioSourceControllerBase() = default;

    /// The id for StopSound; empty if StopSound cannot stop this sound.
    const std::string& Id() const { return id; }
    engine::SoundSource* AudioSource() const { return audioSource.Get(); }

    virtual AudioSourceControllerBase& SetupAndPlayAudioClip(const AudioClipSO& clip, MixerGroup group) = 0;
    virtual AudioSourceControllerBase& ClearAudioSource() = 0;
    /// Starts at volume 0; `onReplaced` should fade it in.
    virtual AudioSourceControllerBase& ReplaceSound(engine::SoundClip* clip, MixerGroup group, Callback onReplaced) = 0;
    virtual AudioSourceControllerBase& SetLoop(bool loop) = 0;
    virtual AudioSourceControllerBase& SetSpatial(bool spatial) = 0;
    virtual AudioSourceControllerBase& SetVolume(float volume) = 0;
    virtual AudioSourceControllerBase& SetStartTime(float seconds) = 0;

    virtual void PauseSource(bool fadeOut) = 0;
    /// Resumes at the position that it would have reached without the pause.
    virtual void UnPauseSource(bool fadeIn) = 0;
    virtual void UnPauseSourceAtPausedTime(bool fadeIn) = 0;

    /// A new fade cancels the previous one without calling its callback.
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
