/*
 * Collects callbacks under one mutex and runs them in Step, outside the lock. Expect hands out a
 * ticket, another thread marks it, and the next Step runs its callback; Post queues a call without
 * a ticket. In each Step the finished tickets go first, then the posted calls until none are left.
 */
#include "engine/platform/MainThread.h"

#include "engine/core/PerRun.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <utility>
#include <vector>

namespace engine {

using Clock = std::chrono::steady_clock;

struct MainThread::Ticket {
    std::function<void()> done;
    Clock::time_point begun = Clock::now();
    bool finished = false;
};

namespace {

constexpr auto kPatience = std::chrono::seconds(3);

struct MainThreadState {
    std::mutex mutex;
    std::condition_variable changed;
    std::vector<std::function<void()>> posted;
    std::vector<std::shared_ptr<MainThread::Ticket>> expected; // in order of registration

    std::vector<std::function<void()>> TakePosted()
    {
        const std::lock_guard lock(mutex);
        // Takes the whole batch, so the calls run unlocked and may post again.
        return std::exchange(posted, {});
    }
};
PerRun<MainThreadState> mainThreadState;

} // namespace

void MainThread::Post(std::function<void()> call)
{
    const std::lock_guard lock(mainThreadState->mutex);
    mainThreadState->posted.push_back(std::move(call));
}

std::shared_ptr<MainThread::Ticket> MainThread::Expect(std::function<void()> done)
{
    auto ticket = std::make_shared<Ticket>(std::move(done));
    const std::lock_guard lock(mainThreadState->mutex);
    mainThreadState->expected.push_back(ticket);
    return ticket;
}

void MainThread::Mark(const std::shared_ptr<Ticket>& ticket)
{
    const std::lock_guard lock(mainThreadState->mutex);
    ticket->finished = true;
    mainThreadState->changed.notify_all();
}

void MainThread::Step()
{
    std::vector<std::shared_ptr<Ticket>> finished;
    {
        const std::lock_guard lock(mainThreadState->mutex);
        auto& expected = mainThreadState->expected;
        // Stable, to keep the order of registration: of A, B and C with B unfinished, A and C run
        // now and B stays.
        const auto rest =
            std::stable_partition(expected.begin(), expected.end(), [](const auto& t) { return t->finished; });
        finished.assign(std::move_iterator(expected.begin()), std::move_iterator(rest));
        expected.erase(expected.begin(), rest);
    }
    for (const auto& ticket : finished)
        std::exchange(ticket->done, {})(); // also destroys the captures on this thread
    for (auto calls = mainThreadState->TakePosted(); !calls.empty(); calls = mainThreadState->TakePosted())
        for (const auto& call : calls)
            call();
}

void MainThread::WaitForBegun()
{
    std::unique_lock lock(mainThreadState->mutex);
    // Iterates over a copy, because waiting releases the lock and Expect may then grow the vector.
    // The limit counts from the registration: a ticket begun two seconds ago gets one more second.
    for (const auto& ticket : std::vector(mainThreadState->expected))
        mainThreadState->changed.wait_until(lock, ticket->begun + kPatience, [&] { return ticket->finished; });
}

} // namespace engine
