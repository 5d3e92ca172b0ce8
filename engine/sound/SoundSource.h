#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"

#include <memory>
#include <optional>

namespace engine {

class Voice;

/// Plays one clip at a time, optionally positional. Changes during playback take effect in the next frame. Playback
/// stops when the component is switched off; a loop goes on when it is switched on again.
class SoundSource final : public Component {
public:
    SoundSource();
    ~SoundSource() override;
    void Fields(FieldVisitor& f) override;

    void Play(); // from the beginning
    void Stop();
    /// A paused sound keeps its position and does not count as playing.
    void Pause();
    void Resume();
    bool IsPlaying() const { return voice != nullptr; }
    bool IsInterrupted() const { return pausedAt && isInterrupted; } // a loop that is switched off for now

    /// In seconds; 0 once it has ended.
    float PlayPosition() const;
    void SetPlayPosition(float seconds); // of a sound that plays or is paused

    SoundClip* Clip() const { return clip.Get(); }
    void SetClip(SoundClip* newClip); // stops playback

    SoundGroup group = SoundGroup::SFX;
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    /// Positional audio: panned, and attenuated with the distance from the camera.
    bool spatial = false;

    void Started() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    friend class Sound;
    void Begin(float position);
    void Run(Vec3 listener, float groupGain);

    Ref<SoundClip> clip;
    bool playOnStart = false;
    std::unique_ptr<Voice> voice; // null unless playing
    std::optional<float> pausedAt;
    bool isInterrupted = false;
};

} // namespace engine
