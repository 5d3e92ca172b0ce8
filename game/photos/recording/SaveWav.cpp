/*
 * Turns float samples into a WAV file and cuts silence from the ends of a clip. Save completes the
 * file name, checks it, creates the folders and writes the bytes that Encode has built in memory.
 * The first step to fail sets an error code that skips the later ones and ends up in the log.
 */
#include "game/photos/recording/SaveWav.h"

#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "game/core/records/RecordFiles.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdint>
#include <filesystem>

namespace VidorudIvode::VideoRecording {

namespace {

constexpr size_t HEADER_SIZE = 44;

// Emits the low bytes first, whatever the machine's own order: 48000 is 0xBB80 and becomes 80 BB
// 00 00.
template <size_t Bytes, class Number>
void AppendLittleEndian(std::string& out, Number number)
{
    for (size_t i = 0; i < Bytes; ++i)
        out += static_cast<char>(static_cast<uint32_t>(number) >> (8 * i));
}

std::string Encode(const PcmClip& clip)
{
    const size_t dataSize = clip.samples.size() * 2;
    std::string out = "RIFF";
    // The RIFF size leaves out the eight bytes of the tag and of this field: one second of mono at
    // 48000 has 96000 data bytes, which gives 96036.
    AppendLittleEndian<4>(out, HEADER_SIZE + dataSize - 8);
    out += "WAVEfmt ";
    AppendLittleEndian<4>(out, 16); // size of the format chunk
    AppendLittleEndian<2>(out, 1);  // PCM
    AppendLittleEndian<2>(out, clip.channels);
    AppendLittleEndian<4>(out, clip.sampleRate);
    AppendLittleEndian<4>(out, clip.sampleRate * clip.channels * 2);
    AppendLittleEndian<2>(out, clip.channels * 2);
    AppendLittleEndian<2>(out, 16); // bits per sample
    out += "data";
    AppendLittleEndian<4>(out, dataSize);
    // Clamping comes first, since a louder sample would not fit into 16 bits. The fraction is
    // dropped: 0.5 becomes 16383.
    for (const float sample : clip.samples)
        AppendLittleEndian<2>(out, static_cast<int16_t>(std::clamp(sample, -1.0f, 1.0f) * 32767));
    return out;
}

// Ignores case, so "a.WAV" is kept as it is, while "a.mp3" becomes "a.mp3.wav" in Save.
bool HasWavExtension(const std::string& fileName)
{
    return std::ranges::equal(std::filesystem::path(fileName).extension().string(), std::string_view(".wav"), {},
                              [](unsigned char letter) { return std::tolower(letter); });
}

} // namespace

bool SaveWav::Save(std::string fileName, const PcmClip& clip)
{
    if (!HasWavExtension(fileName))
        fileName += ".wav";
    const std::string path = engine::Folders::Get().data + "/" + fileName;
    engine::LogInfo("{}", path);
    std::error_code error;
    // Checked before the disk is touched, so a refused name creates no folders.
    if (!RecordFiles::IsPath(fileName))
        error = std::make_error_code(std::errc::invalid_argument);
    if (!error)
        std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    if (!error)
        error = engine::Files::Write(path, Encode(clip));
    if (error)
        engine::LogError("{} cannot be written: {}", path, error.message());
    return !error;
}

PcmClip SaveWav::TrimSilence(const PcmClip& clip, float threshold)
{
    PcmClip trimmed{"TempClip", {}, clip.channels, clip.sampleRate};
    const auto isLoud = [threshold](float sample) { return std::abs(sample) > threshold; };
    auto first = std::ranges::find_if(clip.samples, isLoud);
    if (first == clip.samples.end())
        return trimmed;
    // The base of the reverse iterator is one past the last loud sample, as assign needs it.
    auto end = std::find_if(clip.samples.rbegin(), clip.samples.rend(), isLoud).base();
    first -= (first - clip.samples.begin()) % clip.channels; // whole frames, or the channels would swap
    // Rounds up to a whole frame, provided the clip holds whole frames. In stereo with ten
    // samples, loud at 3 and 6, first moves from 3 to 2 and end from 7 to 8.
    end += (clip.samples.end() - end) % clip.channels;
    trimmed.samples.assign(first, end);
    return trimmed;
}

} // namespace VidorudIvode::VideoRecording
