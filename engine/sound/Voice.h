#pragma once

#include "engine/core/Vec.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

class SoundClip;
class SoundStream;

/// A clip that is being played.
class Voice {
public:
    /// None when too much sounds already.
    static std::unique_ptr<Voice> For(SoundClip& clip);
    ~Voice();

    struct Settings {
        float gain;
        float pitch;
        bool loop;
        Vec3 place; // seen from the listener; all zero for a sound that comes from nowhere
    };
    /// Begins it, or goes on with it.
    void Run(const Settings& settings);
    void Mute(); // fades within some milliseconds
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
    std::unique_ptr<SoundStream> stream; // of a long clip
};

} // namespace engine
