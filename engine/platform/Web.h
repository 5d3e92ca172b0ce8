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
    std::string method; // default: GET, or POST if there is a body or form
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
    std::vector<WebPart> form;       // multipart form; replaces the body
    float timeout = 30;              // seconds, for the whole request
    bool isLongTransfer = false;     // the timeout then only ends a standstill
    size_t largestAnswer = 100'000;  // bytes; a request whose answer is larger fails
    bool followsRedirections = true; // the headers go along; otherwise the 3xx answer comes back as a success
};

enum class WebOutcome {
    Success,
    ConnectionError, // no response, or not a whole one
    ProtocolError,   // the server answered with an error status
};

struct WebAnswer {
    WebOutcome outcome = WebOutcome::ConnectionError;
    int status = 0;
    std::string body; // also set for an error status
    std::vector<std::pair<std::string, std::string>> headers;
    std::string error;

    /// Case-insensitive lookup; empty if the header is missing.
    std::string_view Header(std::string_view name) const;
};

class Web {
public:
    /// `done` is called on the main thread in a later frame, unless the run ends first.
    static void Send(WebRequest request, std::function<void(const WebAnswer&)> done);

    /// Percent-encodes everything except letters, digits and "-._~".
    static std::string Escape(std::string_view text);
    /// Decodes "%20" and the like; "+" stays.
    static std::string Unescape(std::string_view text);
    /// True for http and https addresses.
    static bool IsWebAddress(std::string_view url);
    /// True when nobody on the network could read a request to it: https, or http to the machine itself.
    static bool IsConfidential(const std::string& url);

    /// True if a network interface is up or `url` is localhost. Does not contact the server.
    static bool IsReachable(const std::string& url = {});
    /// Simulates having no network for the rest of the run.
    static void SetOffline();
    static bool IsOffline();
};

} // namespace engine
