#include "engine/sound/SoundStream.h"

#include "engine/sound/Voice.h"

#include <AL/al.h>

namespace engine {

namespace {
// Chunks are 0.1 s long. Two seconds are buffered to survive slow frames; the buffer fills over several frames to
// spread the decoding cost.
constexpr int kPiecesInSecond = 10;
constexpr size_t kReady = 20;
constexpr int kAtOnce = 2;
} // namespace

void SoundStream::Feed(bool loop)
{
    if (loop)
        done = false;
    else if (HasWrapped())
        SetPosition(Position());
    DropPlayed();
    for (int i = 0; i < kAtOnce && queue.size() < kReady && !done; ++i)
        Add(loop);
}

void SoundStream::Add(bool loop)
{
    if (next >= file->Frames()) {
        done = !loop;
        if (done)
            return;
        file->Seek(next = 0);
    }
    const std::vector<int16_t> samples = file->Read(file->Rate() / kPiecesInSecond);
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
