/*
 * Offers two small servers on the loopback address, for testing a client against silence and
 * against one fixed answer. The base class opens the listening socket and publishes its address in
 * `url`; the derived class serves a single connection from a thread of its own and hands the
 * request over through a future.
 */
#pragma once

#include <gtest/gtest.h>

#include <arpa/inet.h>
#include <future>
#include <string>
#include <sys/socket.h>
#include <unistd.h>

/// A web server that takes connections and says nothing.
class SilentServer {
public:
    SilentServer()
    {
        // The port stays 0, so the system picks a free one, and `getsockname` then tells which.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener, 1);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/";
    }
    ~SilentServer() { close(listener); }

    std::string url;

protected:
    int listener = socket(AF_INET, SOCK_STREAM, 0);
};

/// Answers one request, and keeps it.
class OneAnswerServer final : public SilentServer {
public:
    // The base is complete before the thread starts, so `accept` finds a listening socket.
    explicit OneAnswerServer(std::string answer)
        : received(std::async(std::launch::async, [this, answer = std::move(answer)] { return Serve(answer); }))
    {
    }
    // Its destructor waits for Serve to return, and runs before the base closes the socket. A test
    // must therefore connect once.
    std::future<std::string> received;

private:
    std::string Serve(const std::string& answer) const
    {
        const int client = accept(listener, nullptr, nullptr);
        std::string request;
        char part[4096];
        // A form ends with its closing boundary, while other requests end with the blank line
        // after the headers.
        const auto isWhole = [&] {
            const bool hasForm = request.find("multipart") != request.npos;
            return request.ends_with(hasForm ? "--\r\n" : "\r\n\r\n");
        };
        while (!isWhole())
            if (const ssize_t count = read(client, part, sizeof part); count > 0)
                request.append(part, size_t(count));
            else
                break;
        EXPECT_EQ(write(client, answer.data(), answer.size()), ssize_t(answer.size()));
        close(client);
        return request;
    }
};
