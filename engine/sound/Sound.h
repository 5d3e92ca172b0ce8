#pragma once

#include "engine/reflection/Enum.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

class SoundClip;
class SoundSource;
class Voice;

/// Mixer groups, each with its own volume. Master is for sounds outside the other groups.
ENGINE_ENUM(SoundGroup, Master = 0, Soundtrack, SFX, UI, Ambient)

/// The audio mixer. The main camera is the listener.
///
/// Without an audio device (see UseDevice), playback advances only with the frames, so that a run
/// can be repeated.
class Sound {
public:
    static constexpr float kOff = -80;

    /// In decibels: 0 is unchanged, kOff is silent.
    static float Volume(SoundGroup group);
    static void SetVolume(SoundGroup group, float decibels);
    /// Linear gain over all groups, 0 to 1.
    static float MasterVolume();
    static void SetMasterVolume(float volume);

    struct Playing {
        std::string clip; // asset path
        SoundGroup group;
        float volume; // of the source, without the group's
        float position;
    };
    static std::vector<Playing> AllPlaying(); // the oldest first

    /// Call before anything plays. Returns false if there is no audio device; the game is then silent.
    static bool UseDevice();
    /// Records the mix to a WAV file from now on. Only works without an audio device.
    static bool WriteTo(const std::string& file);

    /// Once per frame, after all movement.
    static void Step(double seconds);
    static void Pause(bool paused);

private:
    friend class SoundClip;
    friend class SoundSource;
    static bool Open();
    static void Add(SoundSource& playing);
    static void LetFade(std::unique_ptr<Voice> voice);
    static void Silence(const SoundClip& clip);
    static void RunAll();
    static void DropEnded();
};

} // namespace engine
