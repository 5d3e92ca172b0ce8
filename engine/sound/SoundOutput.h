#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct ALCdevice_struct;
struct ALCcontext_struct;
struct sf_private_tag;

namespace engine {

/// Where the mix goes: to the machine's own device, which takes it by itself, or into memory,
/// exactly as much as is asked for.
class SoundOutput {
public:
    SoundOutput() = default;
    ~SoundOutput();
    SoundOutput(const SoundOutput&) = delete;
    SoundOutput& operator=(const SoundOutput&) = delete;

    /// False when the machine has no sound.
    bool OpenDevice();
    bool OpenMemory();
    bool IsOpen() const { return context != nullptr; }
    bool IsDevice() const { return isDevice; }

    void Mix(double seconds); // into memory
    /// From now on what is mixed into memory is also written there, as a WAV file.
    bool WriteTo(const std::string& file);
    bool IsWriting() const { return written != nullptr; }
    void Pause(bool paused); // the device

private:
    bool Begin(const int* attributes);

    ALCdevice_struct* device = nullptr;
    ALCcontext_struct* context = nullptr;
    bool isDevice = false;
    double owed = 0; // frames asked for and not mixed yet: less than one
    std::vector<int16_t> mixed;
    sf_private_tag* written = nullptr;
};

} // namespace engine
