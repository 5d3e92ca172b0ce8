/*
 * Declares the working kind of sound handle, which adds pause bookkeeping to the source that the
 * base class refers to. Setters return the handle itself, so calls can be chained after a play
 * call.
 */
#pragma once

#include "game/sound/AudioSourceControllerBase.h"

#include <optional>

namespace SoundSystem {

/// Controls one SoundSource. Once the source has been destroyed, all calls do nothing.
class AudioSourceController final : public AudioSourceControllerBase,
                                    public std::enable_shared_from_this<AudioSourceController> {
public:
    AudioSourceController(std::string id, engine::SoundSource& source);

    AudioSourceControllerBase& SetupAndPlayAudioClip(const AudioClipSO& clip, MixerGroup group) override;
    AudioSourceControllerBase& ClearAudioSource() override;
    AudioSourceControllerBase& ReplaceSound(engine::SoundClip* clip, MixerGroup group, Callback onReplaced) override;
    AudioSourceControllerBase& SetLoop(bool loop) override;
    AudioSourceControllerBase& SetSpatial(bool spatial) override;
    AudioSourceControllerBase& SetVolume(float volume) override;
    AudioSourceControllerBase& SetStartTime(float seconds) override;
    // The controller must be owned by a shared_ptr, even for a pause without a fade, or
    // shared_from_this throws.
    void PauseSource(bool fadeOut) override;
    void UnPauseSource(bool fadeIn) override;
    void UnPauseSourceAtPausedTime(bool fadeIn) override;
    void FadeVolume(float target, Callback onFaded) override;
    AudioSourceControllerBase& FadeVolumeDuration(float target, float seconds, Callback onFaded) override;
    void SetParent(engine::Object& parent) override;
    bool IsAudioPlaying() const override;

private:
    // Set when the source really pauses, which is after the fade if there is one; empty again once
    // it resumes or gets another clip.
    std::optional<double> pauseTime; // game time
};

} // namespace SoundSystem
