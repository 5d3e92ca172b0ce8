#pragma once

#include "engine/sound/Limiter.h"

#include <AL/alc.h>

#include <cstdint>
#include <string>
#include <vector>

struct sf_private_tag;

namespace engine {

/// Mixes with OpenAL into memory: on request, or for an audio device, whose thread then asks for the samples.
class SoundOutput {
public:
    SoundOutput() = default;
    ~SoundOutput();
    SoundOutput(const SoundOutput&) = delete;
    SoundOutput& operator=(const SoundOutput&) = delete;

    /// False if there is no audio device.
    bool OpenDevice();
    bool OpenMemory();
    bool IsOpen() const { return context != nullptr; }
    bool IsDevice() const { return speaker != 0; }

    void Mix(double seconds); // without an audio device only
    /// Also writes what Mix makes to a WAV file from now on.
    bool WriteTo(const std::string& file);
    bool IsWriting() const { return written != nullptr; }
    void Pause(bool paused); // audio device only

private:
    void Render(int frames);
    static void Play(void* output, uint8_t* bytes, int size); // on the audio device's thread

    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    uint32_t speaker = 0; // SDL's id of the audio device
    double owed = 0;      // fraction of a sample frame, carried over to the next Mix
    std::vector<float> mixed;
    Limiter limiter;
    sf_private_tag* written = nullptr;
};

} // namespace engine
