#include "engine/sound/SoundOutput.h"

#include <AL/al.h>
#include <AL/alc.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <sndfile.h>

#include <cmath>
#include <cstring>

namespace engine {

namespace {
constexpr int kRate = 48000;
constexpr int kChannels = 2;
} // namespace

SoundOutput::~SoundOutput()
{
    if (written)
        sf_close(written);
    if (context) {
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
    }
    if (device)
        alcCloseDevice(device);
}

bool SoundOutput::Begin(const int* attributes)
{
    context = device ? alcCreateContext(device, attributes) : nullptr;
    if (context) {
        alcMakeContextCurrent(context);
        alDistanceModel(AL_LINEAR_DISTANCE_CLAMPED);
        return true;
    }
    if (device)
        alcCloseDevice(device);
    device = nullptr;
    return false;
}

bool SoundOutput::OpenDevice()
{
    device = alcOpenDevice(nullptr);
    if (device && std::strcmp(alcGetString(device, ALC_DEVICE_SPECIFIER), "No Output") == 0) {
        alcCloseDevice(device);
        device = nullptr;
    }
    const int attributes[] = {ALC_HRTF_SOFT, ALC_FALSE, 0};
    return isDevice = Begin(attributes);
}

bool SoundOutput::OpenMemory()
{
    device = alcLoopbackOpenDeviceSOFT(nullptr);
    const int attributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                              ALC_STEREO_SOFT,
                              ALC_FORMAT_TYPE_SOFT,
                              ALC_SHORT_SOFT,
                              ALC_FREQUENCY,
                              kRate,
                              ALC_HRTF_SOFT,
                              ALC_FALSE,
                              0}; // key-value pairs
    return Begin(attributes);
}

void SoundOutput::Mix(double seconds)
{
    owed += seconds * kRate;
    const auto frames = static_cast<int>(std::lround(owed));
    owed -= frames;
    mixed.resize(static_cast<size_t>(frames * kChannels));
    alcRenderSamplesSOFT(device, mixed.data(), frames);
    if (written)
        sf_writef_short(written, mixed.data(), frames);
}

bool SoundOutput::WriteTo(const std::string& file)
{
    SF_INFO info{};
    info.channels = kChannels;
    info.samplerate = kRate;
    info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    written = sf_open(file.c_str(), SFM_WRITE, &info);
    return written != nullptr;
}

void SoundOutput::Pause(bool paused)
{
    if (isDevice)
        paused ? alcDevicePauseSOFT(device) : alcDeviceResumeSOFT(device);
}

} // namespace engine
