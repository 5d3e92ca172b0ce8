#pragma once

#include "engine/assets/Asset.h"

#include <span>
#include <vector>

namespace engine {

/// An audio file: the asset kind "sound".
/// Short clips are decoded on first play and cached; long ones are streamed.
class SoundClip final : public Asset {
public:
    /// The bytes must outlive the clip.
    explicit SoundClip(std::span<const char> file);
    explicit SoundClip(std::vector<char> file);
    ~SoundClip() override;

    float Length() const { return static_cast<float>(frames) / static_cast<float>(rate); } // in seconds
    bool IsLong() const { return Length() > kLong; }

    static constexpr float kLong = 10;

private:
    friend class Voice;
    uint32_t Buffer(); // OpenAL buffer of a short clip

    std::vector<char> own;
    std::span<const char> file;
    int rate = 1;
    int64_t frames = 0;
    uint32_t buffer = 0;
};

} // namespace engine
