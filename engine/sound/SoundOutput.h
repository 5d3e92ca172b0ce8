#pragma once

#include <AL/alc.h>

#include <cstdint>
#include <string>
#include <vector>

struct sf_private_tag;

namespace engine {

/// The OpenAL output: either the audio device, which mixes in real time, or a loopback device, which mixes into memory
/// on request.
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
    bool IsDevice() const { return isDevice; }

    void Mix(double seconds); // loopback only
    /// Also writes the loopback mix to a WAV file from now on.
    bool WriteTo(const std::string& file);
    bool IsWriting() const { return written != nullptr; }
    void Pause(bool paused); // audio device only

private:
    bool Begin(const int* attributes);

    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    bool isDevice = false;
    double owed = 0; // fraction of a sample frame, carried over to the next Mix
    std::vector<int16_t> mixed;
    sf_private_tag* written = nullptr;
};

} // namespace engine
