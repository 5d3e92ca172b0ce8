#pragma once

#include <functional>
#include <memory>

namespace engine {

/// Brings what other threads have done back to the game's thread, at one point of the frame.
class MainThread {
public:
    /// From any thread, while a run is on. Calls come in the order in which they were posted; what
    /// is posted meanwhile comes in the same frame.
    static void Post(std::function<void()> call);

    /// For work that another thread is about to do: `done` is called in the first frame after its
    /// ticket was marked. Those of one frame come in the order in which the work was begun, not
    /// ended, so that a run can be repeated.
    struct Ticket;
    static std::shared_ptr<Ticket> Expect(std::function<void()> done);
    static void Mark(const std::shared_ptr<Ticket>& finished); // from any thread

    static void Step(); // once a frame

    /// Returns when all work begun by now has ended, or has had a few seconds for it. With this
    /// before each frame a run does not hang on the speed of disk and network.
    static void WaitForBegun();
};

} // namespace engine
