/*
 * Runs a local HTTP server on its own thread, which records requests and answers them with replies
 * set by the test. The test thread and the handlers share the replies, the requests and the ending
 * flag under one mutex. Delays and pauses wait on a condition variable instead of sleeping, so
 * that the destructor can cut them short.
 */
#include "tests/support/TestServer.h"

#include <httplib.h>

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <ranges>
#include <thread>

struct TestServer::State {
    httplib::Server http;
    int port = 0;
    std::thread thread;

    std::mutex mutex;
    std::condition_variable ended;
    bool isEnding = false;
    std::vector<std::pair<std::string, Reply>> replies; // the latest match wins
    std::vector<Request> requests;

    void Serve(const httplib::Request& in, httplib::Response& out)
    {
        std::unique_lock lock(mutex);
        // Recorded before the delay, so a test can see a request whose reply is still pending.
        requests.push_back({in.method, in.target, {in.headers.begin(), in.headers.end()}, in.body});
        for (const auto& [field, part] : in.files)
            requests.back().form.push_back({field, part.filename, part.content_type, part.content});

        // Matches by prefix, so an answer for "/config/" also serves "/config/a?b=1".
        const auto match = std::find_if(replies.rbegin(), replies.rend(),
                                        [&](const auto& entry) { return in.target.starts_with(entry.first); });
        // A copy, because the wait below releases the mutex and Answer may then reallocate the
        // list.
        const Reply reply = match == replies.rend() ? Reply{.status = 404} : match->second;
        ended.wait_for(lock, reply.delay, [this] { return isEnding; });
        out.status = reply.status;
        out.headers.insert(reply.headers.begin(), reply.headers.end());
        if (reply.pause.count() > 0)
            SendSlowly(reply, out);
        else
            out.body = reply.body;
    }

    void SendSlowly(const Reply& reply, httplib::Response& out)
    {
        // Captures the reply by value, since the provider runs after Serve has returned.
        const auto send = [this, reply](size_t offset, size_t left, httplib::DataSink& sink) {
            std::unique_lock lock(mutex);
            // Each piece follows a pause: 2500 bytes go out as 1000, 1000 and 500. Returning false
            // at shutdown breaks off the transfer.
            return !ended.wait_for(lock, reply.pause, [this] { return isEnding; }) &&
                   sink.write(reply.body.data() + offset, std::min(left, size_t(1000)));
        };
        out.set_content_provider(reply.body.size(), "text/plain", send);
    }
};

TestServer::TestServer() : state(std::make_unique<State>())
{
    const auto serve = [this](const httplib::Request& in, httplib::Response& out) { state->Serve(in, out); };
    state->http.Get(".*", serve).Post(".*", serve).Put(".*", serve).Delete(".*", serve);
    state->http.set_keep_alive_max_count(1); // an idle connection would delay the shutdown
    state->port = state->http.bind_to_any_port("127.0.0.1");
    state->thread = std::thread([this] { state->http.listen_after_bind(); });
    // A failed bind gives a negative port, and the loop is then skipped instead of spinning
    // forever.
    while (state->port > 0 && !state->http.is_running()) // a stop before that would be lost
        std::this_thread::yield();
}

TestServer::~TestServer()
{
    {
        const std::lock_guard lock(state->mutex);
        // Set under the mutex, so a handler can't miss it between checking the flag and falling
        // asleep.
        state->isEnding = true;
    }
    state->ended.notify_all();
    state->http.stop();
    // The handlers use the state, so the thread has to finish before the state is destroyed.
    state->thread.join();
}

std::string TestServer::Url(const std::string& path) const
{
    return "http://127.0.0.1:" + std::to_string(state->port) + path;
}

void TestServer::Answer(const std::string& path, Reply reply)
{
    const std::lock_guard lock(state->mutex);
    // Earlier answers stay in the list. A later one for "/" hides one for "/config/", because
    // order counts and not the length of the prefix.
    state->replies.emplace_back(path, std::move(reply));
}

std::vector<TestServer::Request> TestServer::Requests(const std::string& path) const
{
    const std::lock_guard lock(state->mutex);
    // Returns copies in order of arrival, which the caller can read without the lock. An empty
    // path matches all requests.
    std::vector<Request> matching = state->requests;
    std::erase_if(matching, [&](const Request& request) { return !request.target.starts_with(path); });
    return matching;
}
