/*
 * Runs jobs on four worker threads, in call order within a path and in parallel across paths.
 * Begin registers the callback with MainThread, which gives a ticket, and queues the job under its
 * path. A worker runs the job without holding the lock and marks the ticket; a later
 * MainThread::Step calls the callback. Finish repeats waiting and stepping, because a callback may
 * begin further jobs.
 */
#include "engine/platform/Background.h"

#include "engine/core/PerRun.h"
#include "engine/platform/MainThread.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <unordered_map>
#include <vector>

namespace engine {

namespace {

struct Piece {
    std::string path;
    std::function<void()> work;
    std::shared_ptr<MainThread::Ticket> ticket;
};

/// Thread pool with one shared queue, which holds only the first job of each path.
class Workers {
public:
    Workers()
    {
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([this] { Run(); });
    }
    ~Workers()
    {
        {
            const std::lock_guard lock(mutex);
            ending = true;
        }
        changed.notify_all();
        for (std::thread& thread : threads)
            thread.join();
    }

    void Add(Piece piece)
    {
        const std::lock_guard lock(mutex);
        std::deque<Piece>& line = lines[piece.path];
        line.push_back(std::move(piece));
        // Only the first job makes its line ready. If A is running and B arrives, A is still at
        // the front and the size is 2, so no second worker gets this path.
        if (line.size() == 1)
            MakeReady(line);
    }

    void WaitUntilIdle()
    {
        std::unique_lock lock(mutex);
        changed.wait(lock, [this] { return lines.empty(); });
    }
    void WaitUntilIdle(const std::string& path)
    {
        std::unique_lock lock(mutex);
        changed.wait(lock, [&] { return !lines.contains(path); });
    }
    bool IsIdle()
    {
        const std::lock_guard lock(mutex);
        return lines.empty();
    }

private:
    void MakeReady(std::deque<Piece>& line)
    {
        ready.push_back(&line);
        changed.notify_all();
    }

    void Run()
    {
        std::unique_lock lock(mutex);
        while (true) {
            changed.wait(lock, [this] { return ending || !ready.empty(); });
            // Ending counts only once nothing is ready, so jobs already queued still run before
            // the threads stop.
            if (ready.empty())
                return;
            std::deque<Piece>& line = *ready.front();
            ready.pop_front();
            const Piece& piece = line.front(); // deque: stays valid while jobs are appended
            lock.unlock();
            piece.work();
            // Marked before the job leaves its line: whoever sees the line gone can rely on the
            // ticket being finished, as Finish does when it steps.
            MainThread::Mark(piece.ticket);
            lock.lock();
            // Copied because pop_front destroys the piece, while erase still needs the path.
            const std::string path = piece.path;
            line.pop_front();
            if (line.empty()) {
                lines.erase(path);
                changed.notify_all();
            } else {
                MakeReady(line);
            }
        }
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::unordered_map<std::string, std::deque<Piece>> lines; // per path; the front job is running or ready
    // Points into `lines`. An unordered_map keeps its elements in place when it grows, and a line
    // is erased only when it is empty and not queued here.
    std::deque<std::deque<Piece>*> ready;
    std::vector<std::thread> threads;
    bool ending = false;
};

PerRun<Workers> workers;

} // namespace

void Background::Begin(const std::string& path, std::function<void()> work, std::function<void()> done)
{
    auto ticket = MainThread::Expect(std::move(done)); // first, so MainThread's state outlives the workers
    workers->Add({path, std::move(work), std::move(ticket)});
}

void Background::WaitFor(const std::string& path)
{
    if (workers.Exists())
        workers->WaitUntilIdle(path);
}

void Background::Finish()
{
    do {
        if (workers.Exists())
            workers->WaitUntilIdle();
        MainThread::Step();
    } while (workers.Exists() && !workers->IsIdle());
}

} // namespace engine
