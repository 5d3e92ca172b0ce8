#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/Forward.h"
#include "game/sound/AudioSourceControllerBase.h"

#include <optional>
#include <vector>

namespace engine {
class Camera;
}

namespace SoundSystem {

class AudioSourceController;

/// Plays all of the game's sounds on pooled sources. Persists across scenes.
class SoundManager final : public VidorudIvode::MonoSingleton<SoundManager> {
public:
    static const AudioClipName MAKE_UP_AUDIO_CLIP_NAME;
    static constexpr float DEFAULT_FADE_DURATION = 0.5f;

    void Fields(engine::FieldVisitor& f) override;

    // The handle is never null. Its id can be passed to StopSound while the sound plays.
    AudioHandle PlaySound(AudioClipName name);
    AudioHandle PlaySoundSpatial(AudioClipName name, engine::Object& parent); // follows `parent` and ends with it
    AudioHandle PlaySoundSpatial(AudioClipName name, engine::Vec2 position);
    /// A loop lasts until it is stopped: it is only silent while sound is switched off or its parent inactive. Without
    /// a parent it is equally loud everywhere.
    AudioHandle PlayLoop(AudioClipName name, engine::Object* parent = nullptr);
    /// Plays on the caller's own source, even while sound is switched off.
    AudioHandle PlaySoundAudioSource(engine::SoundSource& source, AudioClipName name);
    void StopSound(const std::string& id, float fadeDuration = DEFAULT_FADE_DURATION);

    void PlaySoundtrack(AudioClipName name);
    void StopSoundtrack();
    void PauseMusic(bool fade);
    void UnPauseMusic(bool fade);
    float GetSoundtrackTime() const;

    void FadeOutAllAudioSources();

    /// The master switch for all sound. It is saved.
    bool AreSoundsEnabled() const;
    void OnToggleSound();
    engine::Event<bool> OnToggleSoundAction;

    // The separate SFX and music switches. They are not saved, and the master switch resets them.
    bool IsSFXEnabled() const;
    bool IsMusicEnabled() const;
    void ToggleSFXVolume(bool on);
    void ToggleMusicVolume(bool on);

    static std::optional<MixerGroup> GetAudioMixerGroup(MixerGroup group); // empty for Master

    void Created() override;
    void Started() override;
    void Update() override;

private:
    void MakeRoomFor(const AudioHandle& next);
    AudioHandle PlayAudioClip(AudioClipName name, engine::Vec2 position, engine::Object& parent, bool spatial);
    AudioHandle Start(AudioClipName name, engine::Vec2 position, engine::Object& parent, bool spatial);
    AudioHandle TakeSource();
    void ClearAll(engine::Scene& left);
    void ReplaceSoundTrack(engine::SoundClip* clip);
    void PlaceAtHearingDepth(engine::SoundSource& source, engine::Vec2 position);
    float HearingDepth();

    engine::Ref<engine::SoundSource> audioSourcePrefab;
    engine::Ref<engine::SoundSource> soundtrackSource;
    AudioHandle soundtrackController;
    std::vector<AudioHandle> usedSources; // oldest first
    std::vector<engine::Ref<engine::SoundSource>> freeSources;
    engine::Ref<engine::Camera> mainCamera;
};

} // namespace SoundSystem
