/*
 * Renders an OpenAL loopback device to stereo floats at 48 kHz, then applies a fixed gain and the
 * limiter. The samples are pulled either by SDL's audio thread through Play, or by the caller
 * through Mix, which can also write them to a WAV file. Both use the same `mixed` buffer and
 * limiter without a lock, so only one of them may drive an instance. OpenMemory must have
 * succeeded before either renders.
 */
#include "engine/sound/SoundOutput.h"

#include <AL/al.h>
#include <AL/alc.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <AL/efx.h>
#include <SDL.h>
#include <sndfile.h>

#include <cmath>
#include <cstring>

namespace engine {

namespace {
constexpr int kRate = 48000;
constexpr int kChannels = 2;
constexpr float kGain = 1.26f; // 2 dB: as loud as other programs in lively play
} // namespace

SoundOutput::~SoundOutput()
{
    // The callback has to stop first, as it renders from the context and device that are released
    // below.
    if (speaker != 0) {
        SDL_CloseAudioDevice(speaker); // waits for its thread
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    if (written)
        sf_close(written);
    if (context) {
        // A context must not be current when it is destroyed. Clearing it also tells Voice, which
        // checks for a current context, that there is nothing left to delete.
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
    }
    if (device)
        alcCloseDevice(device);
}

bool SoundOutput::OpenDevice()
{
    SDL_AudioSpec wanted{};
    wanted.freq = kRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = kChannels;
    wanted.samples = 1024;
    wanted.callback = Play;
    wanted.userdata = this;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return false;
    // As no struct for the obtained format is passed, SDL converts from the wanted one, and Play
    // can rely on stereo floats.
    if (OpenMemory())
        speaker = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (speaker == 0)
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    // SDL opens a device paused; this starts the callbacks.
    Pause(false);
    return speaker != 0;
}

bool SoundOutput::OpenMemory()
{
    device = alcLoopbackOpenDeviceSOFT(nullptr);
    // Our own limiter leaves headroom, and does not depend on OpenAL's version and settings.
    const int attributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                              ALC_STEREO_SOFT,
                              ALC_FORMAT_TYPE_SOFT,
                              ALC_FLOAT_SOFT,
                              ALC_FREQUENCY,
                              kRate,
                              ALC_HRTF_SOFT,
                              ALC_FALSE,
                              ALC_OUTPUT_LIMITER_SOFT,
                              ALC_FALSE,
                              ALC_MAX_AUXILIARY_SENDS, // unused, but each of OpenAL's voices has room for them
                              0,
                              0}; // key-value pairs
    context = device ? alcCreateContext(device, attributes) : nullptr;
    if (context) {
        alcMakeContextCurrent(context);
        alDistanceModel(AL_LINEAR_DISTANCE_CLAMPED);
        return true;
    }
    if (device)
        alcCloseDevice(device);
    // Keeps the destructor from closing the device a second time.
    device = nullptr;
    return false;
}

void SoundOutput::Render(int frames)
{
    mixed.resize(static_cast<size_t>(frames * kChannels));
    alcRenderSamplesSOFT(device, mixed.data(), frames);
    for (float& sample : mixed)
        sample *= kGain;
    limiter.Run(mixed);
}

void SoundOutput::Play(void* output, uint8_t* bytes, int size)
{
    auto& self = *static_cast<SoundOutput*>(output);
    // From bytes to frames: a stereo frame takes 8 bytes, so a request for 8192 bytes renders 1024
    // frames.
    self.Render(size / static_cast<int>(kChannels * sizeof(float)));
    std::memcpy(bytes, self.mixed.data(), static_cast<size_t>(size));
}

void SoundOutput::Mix(double seconds)
{
    // Carries the rounding error over, so that the sound does not drift from the game's time. A
    // step of 1/144 s is due 333.33 frames: 333 are rendered and 0.33 is kept. After rounding up,
    // the remainder is negative.
    owed += seconds * kRate;
    const auto frames = static_cast<int>(std::lround(owed));
    owed -= frames;
    Render(frames);
    if (written)
        sf_writef_float(written, mixed.data(), frames);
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
    if (speaker != 0)
        SDL_PauseAudioDevice(speaker, paused ? 1 : 0);
}

} // namespace engine
