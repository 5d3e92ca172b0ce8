#pragma once

#include "engine/sound/SoundFile.h"

#include <deque>
#include <memory>
#include <utility>

namespace engine {

/// Streams a long sound to an OpenAL source. Decodes in the background.
class SoundStream {
public:
    SoundStream(uint32_t source, std::unique_ptr<SoundFile> file);
    ~SoundStream();

    /// Refills the source's buffer queue. Call once per frame.
    void Feed(bool loop);
    /// True once the whole file has been queued.
    bool IsDone() const { return done; }

    int64_t Position() const; // in sample frames
    /// Seeks, and resets the source to its initial state.
    void SetPosition(int64_t frame);

private:
    struct Piece {
        uint32_t buffer;
        int64_t from;
        int64_t count;
    };

    struct Decoding;

    /// Rewinds a loop that has reached the end of the file.
    bool HasMore(bool loop);
    void BeginDecoding();
    /// What has been decoded; empty if that had not begun.
    std::vector<int16_t> EndDecoding();
    void Add(const std::vector<int16_t>& samples);
    void DropPlayed();
    void Clear();
    bool HasWrapped() const { return !queue.empty() && queue.back().from < queue.front().from; }

    uint32_t source;
    std::unique_ptr<SoundFile> file; // in use by another thread while `decoding` is set
    std::shared_ptr<Decoding> decoding;
    std::deque<Piece> queue;
    int64_t next = 0;
    bool done = false;
};

} // namespace engine
