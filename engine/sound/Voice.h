#pragma once

#include "engine/core/Vec.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

class SoundClip;
class SoundStream;

/// One playback of a clip: an OpenAL source.
class Voice {
public:
    /// Null if OpenAL has no free source.
    static std::unique_ptr<Voice> For(SoundClip& clip);
    ~Voice();

    struct Settings {
        float gain;
        float pitch;
        bool loop;
        Vec3 place; // relative to the listener; zero for non-positional sound
    };
    /// Applies the settings and starts or continues playback.
    void Run(const Settings& settings);
    void Mute(); // fades out within milliseconds
    bool HasEnded() const;

    double Position() const; // in seconds
    void SetPosition(double seconds);
    const SoundClip& Clip() const { return clip; }

    static uint32_t MakeBuffer(const std::vector<int16_t>& samples, int channels, int rate);
    static void FreeBuffer(uint32_t buffer);

private:
    Voice(SoundClip& clip, uint32_t source);

    SoundClip& clip;
    uint32_t source;
    std::unique_ptr<SoundStream> stream; // only for long clips
};

} // namespace engine
