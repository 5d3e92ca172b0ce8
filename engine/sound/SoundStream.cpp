#include "engine/sound/SoundStream.h"

#include "engine/platform/Background.h"
#include "engine/sound/Voice.h"

#include <AL/al.h>
#include <fmt/format.h>

#include <atomic>

namespace engine {

namespace {
// Two seconds are buffered to survive slow frames. Less than two chunks could run out before the next frame, so the
// first ones, which cannot wait for another thread, are short.
constexpr size_t kReady = 4;
constexpr size_t kNeeded = 2;
constexpr int kChunksInSecond = 2;
constexpr int kShortChunksInSecond = 10;

std::string PathOf(uint32_t source) { return fmt::format("sound {}", source); }
} // namespace

/// One chunk. Whoever sets `isBegun` first may use the file: a stream never waits for a thread that is busy with a slow
/// disk.
struct SoundStream::Decoding {
    std::atomic<bool> isBegun = false;
    std::vector<int16_t> samples;
    bool isReady = false; // set on the game's thread
};

SoundStream::SoundStream(uint32_t source, std::unique_ptr<SoundFile> file) : source(source), file(std::move(file)) {}

SoundStream::~SoundStream() { Clear(); }

void SoundStream::Feed(bool loop)
{
    DropPlayed();
    if (decoding && (decoding->isReady || queue.size() < kNeeded))
        if (const std::vector<int16_t> samples = EndDecoding(); !samples.empty())
            Add(samples);
    if (loop)
        done = false;
    else if (HasWrapped())
        SetPosition(Position());
    while (queue.size() < kNeeded && HasMore(loop))
        Add(file->Read(file->Rate() / kShortChunksInSecond));
    if (!decoding && queue.size() < kReady && HasMore(loop))
        BeginDecoding();
}

bool SoundStream::HasMore(bool loop)
{
    if (next >= file->Frames()) {
        done = !loop;
        if (loop)
            file->Seek(next = 0);
    }
    return !done;
}

void SoundStream::BeginDecoding()
{
    decoding = std::make_shared<Decoding>();
    Background::Do(
        PathOf(source),
        [file = file.get(), piece = decoding] {
            if (!piece->isBegun.exchange(true))
                piece->samples = file->Read(file->Rate() / kChunksInSecond);
        },
        [piece = decoding] { piece->isReady = true; });
}

std::vector<int16_t> SoundStream::EndDecoding()
{
    const std::shared_ptr<Decoding> piece = std::exchange(decoding, nullptr);
    if (!piece->isReady && piece->isBegun.exchange(true))
        Background::WaitFor(PathOf(source));
    return std::move(piece->samples);
}

void SoundStream::Add(const std::vector<int16_t>& samples)
{
    if (samples.empty()) { // corrupt file: end the stream
        done = true;
        return;
    }
    const int64_t count = static_cast<int64_t>(samples.size()) / file->Channels();
    queue.push_back({Voice::MakeBuffer(samples, file->Channels(), file->Rate()), next, count});
    alSourceQueueBuffers(source, 1, &queue.back().buffer);
    next += count;
}

void SoundStream::DropPlayed()
{
    ALint played = 0;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0 && !queue.empty(); --played) {
        ALuint buffer = 0;
        alSourceUnqueueBuffers(source, 1, &buffer);
        Voice::FreeBuffer(buffer);
        queue.pop_front();
    }
}

int64_t SoundStream::Position() const
{
    ALint offset = 0;
    alGetSourcei(source, AL_SAMPLE_OFFSET, &offset);
    for (const Piece& piece : queue) {
        if (offset < piece.count)
            return piece.from + offset;
        offset -= static_cast<ALint>(piece.count);
    }
    return next;
}

void SoundStream::Clear()
{
    if (decoding)
        EndDecoding();
    alSourceRewind(source);
    alSourcei(source, AL_BUFFER, 0);
    for (const Piece& piece : queue)
        Voice::FreeBuffer(piece.buffer);
    queue.clear();
}

void SoundStream::SetPosition(int64_t frame)
{
    Clear();
    done = false;
    file->Seek(next = frame);
}

} // namespace engine
