/*
 * Accepts playback calls and does nothing, so a caller can chain setup calls on a sound that did
 * not start without testing for it first. The setters return the object itself to keep such chains
 * going.
 */
#pragma once

#include "game/sound/AudioSourceControllerBase.h"

namespace SoundSystem {

/// Null object for sounds that were not played.
class AudioSourceControllerEmpty final : public AudioSourceControllerBase {
public:
    AudioSourceControllerBase& SetupAndPlayAudioClip(const AudioClipSO&, MixerGroup) override { return *this; }
    AudioSourceControllerBase& ClearAudioSource() override { return *this; }
    // The callback is dropped and not called, here and in the fades, so nothing essential may
    // depend on it.
    AudioSourceControllerBase& ReplaceSound(engine::SoundClip*, MixerGroup, Callback) override { return *this; }
    AudioSourceControllerBase& SetLoop(bool) override { return *this; }
    AudioSourceControllerBase& SetSpatial(bool) override { return *this; }
    AudioSourceControllerBase& SetVolume(float) override { return *this; }
    AudioSourceControllerBase& SetStartTime(float) override { return *this; }
    void PauseSource(bool) override {}
    void UnPauseSource(bool) override {}
    void UnPauseSourceAtPausedTime(bool) override {}
    void FadeVolume(float, Callback) override {}
    AudioSourceControllerBase& FadeVolumeDuration(float, float, Callback) override { return *this; }
    void SetParent(engine::Object&) override {}
    // False steers SoundManager's soundtrack code onto the paths that do not touch a source.
    bool IsAudioPlaying() const override { return false; }
};

} // namespace SoundSystem
