/*
 * Lets libsndfile decode from memory and encode to it through virtual I/O callbacks. Reading moves
 * a cursor over a byte span that the caller keeps alive; writing goes to a growing vector, which
 * is handed back once the handle is closed. Counts passed to libsndfile are in frames, one sample
 * per channel, while the vectors and spans hold interleaved samples.
 */
#include "engine/sound/SoundFile.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>

namespace engine {

struct SoundFile::Callbacks {
    static SoundFile& Self(void* self) { return *static_cast<SoundFile*>(self); }

    static sf_count_t Length(void* self) { return static_cast<sf_count_t>(Self(self).bytes.size()); }
    static sf_count_t Tell(void* self) { return Self(self).place; }
    static sf_count_t Seek(sf_count_t offset, int whence, void* self)
    {
        SoundFile& file = Self(self);
        const sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? file.place : Length(self);
        // Clamping keeps `place` between 0 and the size, so the remaining count in Read does not
        // go negative. With 100 bytes, -10 from the end gives 90, and a further 50 from there
        // stops at 100.
        return file.place = std::clamp<sf_count_t>(from + offset, 0, Length(self));
    }
    static sf_count_t Read(void* to, sf_count_t count, void* self)
    {
        SoundFile& file = Self(self);
        count = std::min(count, Length(self) - file.place);
        std::memcpy(to, file.bytes.data() + file.place, static_cast<size_t>(count));
        file.place += count;
        return count;
    }
};

SoundFile::SoundFile(std::span<const char> bytes) : bytes(bytes)
{
    // The null entry is the write callback, which reading does not need. libsndfile copies `io`
    // but keeps `this` for the callbacks, so the object must not move while the handle is open.
    SF_VIRTUAL_IO io{&Callbacks::Length, &Callbacks::Seek, &Callbacks::Read, nullptr, &Callbacks::Tell};
    SF_INFO info{};
    handle = sf_open_virtual(&io, SFM_READ, &info, this);
    if (!handle)
        return;
    rate = info.samplerate;
    channels = info.channels;
    frames = info.frames;
}

SoundFile::~SoundFile()
{
    if (handle)
        sf_close(handle);
}

std::vector<int16_t> SoundFile::Read(int64_t count)
{
    std::vector<int16_t> samples(static_cast<size_t>(count * channels));
    const sf_count_t got = sf_readf_short(handle, samples.data(), count);
    // Shrinks to what was decoded: if 100 stereo frames were asked for and 30 were left, 60
    // samples remain. A negative result counts as none.
    samples.resize(static_cast<size_t>(std::max<sf_count_t>(got, 0) * channels));
    return samples;
}

void SoundFile::Seek(int64_t frame) { sf_seek(handle, frame, SEEK_SET); }

namespace {

/// A growable in-memory file for libsndfile's virtual I/O.
struct Written {
    std::vector<char> bytes;
    sf_count_t place = 0;

    static Written& Self(void* self) { return *static_cast<Written*>(self); }
    static sf_count_t Length(void* self) { return static_cast<sf_count_t>(Self(self).bytes.size()); }
    static sf_count_t Tell(void* self) { return Self(self).place; }
    static sf_count_t Seek(sf_count_t offset, int whence, void* self)
    {
        const sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? Self(self).place : Length(self);
        // Unlike the reader's Seek, this may go past the end. Read then finds nothing, and Write
        // fills the gap with zeros when it resizes.
        return Self(self).place = std::max<sf_count_t>(from + offset, 0);
    }
    static sf_count_t Read(void* to, sf_count_t count, void* self)
    {
        Written& file = Self(self);
        count = std::clamp<sf_count_t>(Length(self) - file.place, 0, count);
        std::memcpy(to, file.bytes.data() + file.place, static_cast<size_t>(count));
        file.place += count;
        return count;
    }
    static sf_count_t Write(const void* from, sf_count_t count, void* self)
    {
        Written& file = Self(self);
        // Grows only if the write passes the end, so that rewriting a header keeps what follows
        // it: with 100 bytes, 20 more at 90 make 110, but 44 at 0 leave 100.
        file.bytes.resize(std::max(file.bytes.size(), static_cast<size_t>(file.place + count)));
        std::memcpy(file.bytes.data() + file.place, from, static_cast<size_t>(count));
        file.place += count;
        return count;
    }
};

} // namespace

std::vector<char> WriteSoundFile(std::span<const float> samples, int channels, int rate, SoundFormat format)
{
    Written file;
    SF_VIRTUAL_IO io{&Written::Length, &Written::Seek, &Written::Read, &Written::Write, &Written::Tell};
    SF_INFO info{};
    info.channels = channels;
    info.samplerate = rate;
    info.format = format == SoundFormat::Plain ? SF_FORMAT_WAV | SF_FORMAT_PCM_16 : SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    SNDFILE* handle = sf_open_virtual(&io, SFM_WRITE, &info, &file);
    if (!handle)
        return {};
    double quality = 0.4;
    sf_command(handle, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    // Samples beyond -1 to 1 are clipped rather than wrapping round when they are converted to
    // integers.
    sf_command(handle, SFC_SET_CLIPPING, nullptr, SF_TRUE);
    // Write in chunks: the Vorbis encoder puts each call's samples on the stack.
    constexpr size_t piece = 4096;
    // `at` counts samples and moves by whole frames. In stereo, 10000 samples go out as 8192 and
    // 1808, which are 4096 and 904 frames.
    for (size_t at = 0; at < samples.size(); at += piece * static_cast<size_t>(channels)) {
        const auto part = samples.subspan(at, std::min(piece * static_cast<size_t>(channels), samples.size() - at));
        sf_writef_float(handle, part.data(), static_cast<sf_count_t>(part.size()) / channels);
    }
    // Closing flushes the encoder and completes the header through the callbacks, so the bytes may
    // be taken only afterwards.
    sf_close(handle);
    return std::move(file.bytes);
}

} // namespace engine
