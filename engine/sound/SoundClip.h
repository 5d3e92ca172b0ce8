#pragma once

#include "engine/assets/Asset.h"

#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace engine {

class SoundFile;

/// An audio file: the asset kind "sound".
/// Short clips are decoded on first play and cached; long ones are streamed.
class SoundClip final : public Asset {
public:
    /// The bytes must outlive the clip.
    explicit SoundClip(std::span<const char> file);
    explicit SoundClip(std::vector<char> file);
    ~SoundClip() override;

    float Length() const { return static_cast<float>(Frames()) / static_cast<float>(Rate()); } // in seconds
    bool IsLong() const { return Length() > kLong; }

    static constexpr float kLong = 10;

private:
    friend class Voice;
    int Rate() const { return Measure().rate; }
    int64_t Frames() const { return Measure().frames; }
    std::unique_ptr<SoundFile> Open() const;
    uint32_t Buffer(); // OpenAL buffer of a short clip

    struct Measures {
        int rate;
        int64_t frames;
    };
    /// Opens the file at the first call. As that is slow, the first player then takes the open file.
    const Measures& Measure() const;

    std::vector<char> own;
    std::span<const char> file;
    mutable std::optional<Measures> measures;
    mutable std::unique_ptr<SoundFile> opened;
    uint32_t buffer = 0;
};

} // namespace engine
