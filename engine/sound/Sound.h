#pragma once

#include "engine/reflection/Enum.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

class SoundClip;
class SoundSource;
class Voice;

/// Sounds of one group share a volume. Those of Master only have the game's own.
ENGINE_ENUM(SoundGroup, Master = 0, Soundtrack, SFX, UI, Ambient)

/// Everything that sounds. The main camera listens.
///
/// Unless a window asks for the machine's device, time passes here only with the frames, heard or
/// not, so that a run can be repeated.
class Sound {
public:
    static constexpr float kOff = -80;

    /// In decibels: 0 leaves a sound as it is; at kOff the group is silent.
    static float Volume(SoundGroup group);
    static void SetVolume(SoundGroup group, float decibels);
    /// Of the whole game, 0 to 1.
    static float MasterVolume();
    static void SetMasterVolume(float volume);

    struct Playing {
        std::string clip; // its path
        SoundGroup group;
        float volume; // the source's own
        float position;
    };
    static std::vector<Playing> AllPlaying(); // the oldest first

    /// To be called before anything plays; false, and all stays silent, when the machine has no device.
    static bool UseDevice();
    /// What would be heard from now on goes into a WAV file.
    static bool WriteTo(const std::string& file);

    /// Once a frame, when everything has moved.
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
