#pragma once

#include "engine/sound/SoundFile.h"

#include <deque>

namespace engine {

/// Feeds a long sound to an OpenAL source, a little at a time.
class SoundStream {
public:
    SoundStream(uint32_t source, std::span<const char> file) : source(source), file(file) {}
    ~SoundStream() { Clear(); }

    /// Keeps the source supplied; to be called once a frame.
    void Feed(bool loop);
    /// Nothing is left to feed.
    bool IsDone() const { return done; }

    int64_t Position() const; // in frames of the file
    /// Leaves the source as if it had never begun.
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
    SoundFile file;
    std::deque<Piece> queue;
    int64_t next = 0;
    bool done = false;
};

} // namespace engine
