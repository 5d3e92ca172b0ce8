#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

struct WebPart {
    std::string field;
    std::string fileName;
    std::string contentType;
    std::string content;
};

struct WebRequest {
    std::string url;    // http or https
    std::string method; // left out: GET, or POST when there is something to send
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
    std::vector<WebPart> form;       // sent in place of the body
    float timeout = 30;              // seconds, for all of it
    bool followsRedirections = true; // the headers go along; otherwise the 3xx answer comes back as a success
};

enum class WebOutcome {
    Success,
    ConnectionError, // no answer came
    ProtocolError,   // the server answered with an error status
};

struct WebAnswer {
    WebOutcome outcome = WebOutcome::ConnectionError;
    int status = 0;
    std::string body; // of an error status too
    std::vector<std::pair<std::string, std::string>> headers;
    std::string error;

    /// Whatever the case of its letters; empty when there is none.
    std::string_view Header(std::string_view name) const;
};

class Web {
public:
    /// `done` is called on the game's thread with one of the next frames, unless the run ends first.
    static void Send(WebRequest request, std::function<void(const WebAnswer&)> done);

    /// Any text as part of an address: letters, digits and "-._~" stay, the rest becomes "%20" and so on.
    static std::string Escape(std::string_view text);
    /// Decodes "%20" and the like; "+" stays.
    static std::string Unescape(std::string_view text);
    /// True for http and https addresses.
    static bool IsWebAddress(std::string_view url);
    /// True when nobody on the network could read a request to it: https, or http to the machine itself.
    static bool IsConfidential(const std::string& url);

    /// The device has a network, or `url` names the machine itself. Whether anyone answers only a request can tell.
    static bool IsReachable(const std::string& url = {});
    /// From now on as if there were no network.
    static void SetOffline();
    static bool IsOffline();
};

} // namespace engine
