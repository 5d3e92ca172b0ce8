#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/AudioClipName.h"
#include "game/sound/AudioSourceControllerBase.h"

#include <optional>
#include <vector>

namespace engine {
class Camera;
}

namespace SoundSystem {

class AudioSourceController;

/// Plays every sound of the game. Lives as long as the run; its sources are used again and again.
class SoundManager final : public VidorudIvode::MonoSingleton<SoundManager> {
public:
    static constexpr AudioClipName MAKE_UP_AUDIO_CLIP_NAME = AudioClipName::SFX_Shimmer;
    static constexpr float DEFAULT_FADE_DURATION = 0.5f;

    void Fields(engine::FieldVisitor& f) override;

    // The handle is never none. Its id stops the sound for as long as that plays.
    AudioHandle PlaySound(AudioClipName name);
    AudioHandle PlaySoundSpatial(AudioClipName name, engine::Object& parent); // goes where it goes, and ends with it
    AudioHandle PlaySoundSpatial(AudioClipName name, engine::Vec2 position);
    /// On a source of the caller's own, also while sound is switched off.
    AudioHandle PlaySoundAudioSource(engine::SoundSource& source, AudioClipName name);
    void StopSound(const std::string& id, float fadeDuration = DEFAULT_FADE_DURATION);

    void PlaySoundtrack(AudioClipName name);
    void StopSoundtrack();
    void PauseMusic(bool fade);
    void UnPauseMusic(bool fade);
    float GetSoundtrackTime() const;

    void FadeOutAllAudioSources();

    /// The player's one switch for everything; remembered.
    bool AreSoundsEnabled() const;
    void OnToggleSound();
    engine::Event<bool> OnToggleSoundAction;

    // The switches of the settings, below that one. They only last until it is used, or the game starts again.
    bool IsSFXEnabled() const;
    bool IsMusicEnabled() const;
    void ToggleSFXVolume(bool on);
    void ToggleMusicVolume(bool on);

    static std::optional<MixerGroup> GetAudioMixerGroup(MixerGroup group); // none for Master

    void Created() override;
    void Started() override;
    void Update() override;

private:
    AudioHandle PlayAudioClip(AudioClipName name, engine::Vec2 position, engine::Object& parent, bool spatial);
    AudioHandle TakeSource();
    void ClearAll(engine::Scene& left);
    void ReplaceSoundTrack(engine::SoundClip* clip);
    float HearingDepth();

    engine::Ref<engine::SoundSource> audioSourcePrefab;
    engine::Ref<engine::SoundSource> soundtrackSource;
    AudioHandle soundtrackController;
    std::vector<AudioHandle> usedSources; // in the order in which they began
    std::vector<engine::Ref<engine::SoundSource>> freeSources;
    engine::Ref<engine::Camera> mainCamera;
};

} // namespace SoundSystem
