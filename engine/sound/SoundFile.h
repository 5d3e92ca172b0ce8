#pragma once

#include <cstdint>
#include <span>
#include <vector>

struct sf_private_tag;

namespace engine {

/// Decodes an in-memory sound file in any format that libsndfile supports.
class SoundFile {
public:
    explicit SoundFile(std::span<const char> bytes);
    ~SoundFile();
    SoundFile(const SoundFile&) = delete;
    SoundFile& operator=(const SoundFile&) = delete;

    bool IsOpen() const { return handle != nullptr; }
    int Rate() const { return rate; }
    int Channels() const { return channels; }
    int64_t Frames() const { return frames; }

    /// Reads up to `count` frames from the current position; fewer at the end of the file.
    std::vector<int16_t> Read(int64_t count);
    void Seek(int64_t frame);

private:
    struct Callbacks;

    std::span<const char> bytes;
    int64_t place = 0;
    sf_private_tag* handle = nullptr;
    int rate = 0;
    int channels = 0;
    int64_t frames = 0;
};

enum class SoundFormat { Plain, Packed }; // 16-bit WAV; Ogg Vorbis

/// Encodes interleaved samples in the range -1 to 1 as a complete file.
std::vector<char> WriteSoundFile(std::span<const float> samples, int channels, int rate, SoundFormat format);

} // namespace engine
