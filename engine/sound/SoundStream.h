#pragma once

#include "engine/sound/SoundFile.h"

#include <deque>
#include <memory>
#include <utility>

namespace engine {

/// Streams a long sound to an OpenAL source.
class SoundStream {
public:
    SoundStream(uint32_t source, std::unique_ptr<SoundFile> file) : source(source), file(std::move(file)) {}
    ~SoundStream() { Clear(); }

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

    void Add(bool loop);
    void DropPlayed();
    void Clear();
    bool HasWrapped() const { return !queue.empty() && queue.back().from < queue.front().from; }

    uint32_t source;
    std::unique_ptr<SoundFile> file;
    std::deque<Piece> queue;
    int64_t next = 0;
    bool done = false;
};

} // namespace engine
