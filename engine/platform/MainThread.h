#pragma once

#include <functional>
#include <memory>

namespace engine {

/// Runs callbacks from other threads on the main thread, at a fixed point in the frame.
class MainThread {
public:
    /// Thread-safe during a run. Calls run in posting order; those posted by a running call still run in the same
    /// frame.
    static void Post(std::function<void()> call);

    /// Registers work that another thread is about to do.
    /// `done` runs in the first frame after the ticket is marked.
    /// Within a frame, callbacks run in the order of registration, not of completion, to keep runs repeatable.
    struct Ticket;
    static std::shared_ptr<Ticket> Expect(std::function<void()> done);
    static void Mark(const std::shared_ptr<Ticket>& finished); // from any thread

    static void Step(); // once a frame

    /// Blocks until all expected work has finished, up to a few seconds each. Calling this before every frame makes a
    /// run independent of disk and network speed.
    static void WaitForBegun();
};

} // namespace engine
