#pragma once

#include "engine/platform/Web.h"

#include <chrono>
#include <map>
#include <memory>
#include <string>
#include <vector>

/// A web server in the test's own process, on a free port. It keeps every request, and answers 404 unless told
/// otherwise. Paths are matched by their beginning:
///
///     TestServer server;
///     server.Answer("/time", R"({"ts": 1790000000000})");
///     settings = R"({"serverTime": ")" + server.Url("/time") + R"("})";
class TestServer {
public:
    using Headers = std::map<std::string, std::string>;

    struct Request {
        std::string method;
        std::string target; // path and query, as sent
        Headers headers;
        std::string body;
        std::vector<engine::WebPart> form;
    };
    struct Reply {
        int status = 200;
        std::string body;
        Headers headers;
        std::chrono::milliseconds delay{}; // this and the next are cut short when the server is destroyed
        std::chrono::milliseconds pause{}; // before each 1,000 bytes of the body
    };

    TestServer();
    ~TestServer();

    std::string Url(const std::string& path = "/") const;

    void Answer(const std::string& path, Reply reply);
    void Answer(const std::string& path, std::string body) { Answer(path, Reply{.body = std::move(body)}); }
    void Fail(const std::string& path) { Answer(path, Reply{.status = 500}); }
    void Hang(const std::string& path) { Answer(path, Reply{.delay = std::chrono::hours(1)}); }

    /// In order of arrival.
    std::vector<Request> Requests(const std::string& path = "/") const;

private:
    struct State;
    std::unique_ptr<State> state;
};
