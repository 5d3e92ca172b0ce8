/*
 * Sends HTTP requests with libcurl on one web thread and delivers each answer on the main thread.
 * Send registers the callback with MainThread and hands a Transfer to the WebThread, which takes
 * it over, drives it through the multi handle and calls its End. That fills in the shared
 * WebAnswer and marks the ticket, after which MainThread::Step runs the callback. When offline,
 * Send marks the ticket itself and no transfer is made. The remaining functions escape text and
 * classify addresses.
 */
#include "engine/platform/Web.h"

#include "engine/core/PerRun.h"
#include "engine/platform/MainThread.h"

#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <algorithm>
#include <memory>
#include <mutex>
#include <strings.h>
#include <thread>

namespace engine {

namespace {

struct HandleDeleter {
    void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
    void operator()(curl_slist* list) const { curl_slist_free_all(list); }
    void operator()(curl_mime* form) const { curl_mime_free(form); }
};

/// One request in flight, with the libcurl resources that it owns.
class Transfer {
public:
    // libcurl keeps `this` and pointers into `request`, so a Transfer must stay at one address
    // until its handle is gone. It is therefore passed around by unique_ptr.
    Transfer(WebRequest newRequest, std::shared_ptr<WebAnswer> answer, std::shared_ptr<MainThread::Ticket> ticket)
        : request(std::move(newRequest)), answer(std::move(answer)), ticket(std::move(ticket)), handle(curl_easy_init())
    {
        CURL* curl = handle.get();
        curl_easy_setopt(curl, CURLOPT_PRIVATE, this);
        curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L); // the end need not wait for a silent name server
        curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
        // Refuses the other schemes that libcurl may support, such as file.
        curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, request.followsRedirections ? 1L : 0L);
        curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 10L);
        // Keeps libcurl from using signals for timeouts, which does not work in a program with
        // several threads.
        curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
        LimitTime();
        curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &TakeBody);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, &TakeHeader);
        curl_easy_setopt(curl, CURLOPT_HEADERDATA, this);
        AddHeaders();
        // A form takes precedence over a body. A POST with an empty body still needs AddBody, or
        // it would go out as a GET.
        if (!request.form.empty())
            AddForm();
        else if (!request.body.empty() || request.method == "POST")
            AddBody();
        // Comes after the body, whose options select POST. CUSTOMREQUEST then changes only the
        // verb, so a PUT with a body sends that body under its own name.
        if (request.method == "HEAD")
            curl_easy_setopt(curl, CURLOPT_NOBODY, 1L);
        else if (!request.method.empty() && request.method != "GET" && request.method != "POST")
            curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }

    CURL* Handle() const { return handle.get(); }

    // A status such as 404 is a ProtocolError and keeps its body, which may explain the problem. A
    // failed connection clears the body, as it may be incomplete.
    void End(CURLcode result)
    {
        long status = 0;
        curl_easy_getinfo(handle.get(), CURLINFO_RESPONSE_CODE, &status);
        answer->status = static_cast<int>(status);
        answer->outcome = result != CURLE_OK ? WebOutcome::ConnectionError
                          : status >= 400    ? WebOutcome::ProtocolError
                                             : WebOutcome::Success;
        if (result != CURLE_OK) {
            // libcurl itself would only report a write error here, because TakeBody refused the
            // data.
            answer->error = isTooLarge ? "the answer is too large" : curl_easy_strerror(result);
            answer->body.clear();
        }
        // Must stay last: from here on the main thread may read the answer.
        MainThread::Mark(ticket);
    }

private:
    void LimitTime()
    {
        CURL* curl = handle.get();
        const auto milliseconds = static_cast<long>(request.timeout * 1000);
        // A long transfer may take any time as long as data flows, so the timeout then limits the
        // connecting and each stall instead of the whole request.
        if (request.isLongTransfer) {
            curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT_MS, milliseconds);
            curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L); // bytes per second
            // This option takes whole seconds, and 0 would switch the check off. A timeout of 2.5
            // gives 2, and 0.5 gives 1.
            curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, std::max(milliseconds / 1000, 1L));
        } else {
            curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, milliseconds);
        }
    }
    void AddHeaders()
    {
        // The append returns the head of the list, so ownership is released to it and taken back.
        for (const auto& [name, value] : request.headers)
            headers.reset(curl_slist_append(headers.release(), (name + ": " + value).c_str()));
        // libcurl does not copy the list; the member keeps it alive for the transfer.
        curl_easy_setopt(handle.get(), CURLOPT_HTTPHEADER, headers.get());
    }
    void AddBody()
    {
        // Not copied either, so `request` has to outlive the transfer. The explicit size allows
        // zero bytes within the body.
        curl_easy_setopt(handle.get(), CURLOPT_POSTFIELDS, request.body.data());
        curl_easy_setopt(handle.get(), CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
    }
    void AddForm()
    {
        form.reset(curl_mime_init(handle.get()));
        for (const WebPart& part : request.form) {
            curl_mimepart* added = curl_mime_addpart(form.get());
            curl_mime_name(added, part.field.c_str());
            if (!part.fileName.empty())
                curl_mime_filename(added, part.fileName.c_str());
            if (!part.contentType.empty())
                curl_mime_type(added, part.contentType.c_str());
            // Copies the content, with its length given so that it may hold zero bytes.
            curl_mime_data(added, part.content.data(), part.content.size());
        }
        curl_easy_setopt(handle.get(), CURLOPT_MIMEPOST, form.get());
    }

    // Called for each chunk, on the web thread. Returning anything other than the chunk's size
    // makes libcurl abort.
    static size_t TakeBody(char* data, size_t, size_t size, void* self)
    {
        auto& transfer = *static_cast<Transfer*>(self);
        std::string& body = transfer.answer->body;
        // Subtracting avoids an overflow in the sum, and the body never exceeds the limit. With a
        // limit of 100 and 90 bytes stored, a chunk of 10 fits and one of 11 ends the transfer.
        transfer.isTooLarge = size > transfer.request.largestAnswer - body.size();
        if (transfer.isTooLarge)
            return 0; // ends the transfer
        body.append(data, size);
        return size;
    }
    // libcurl passes one complete header line per call, including the status line and the blank
    // line at the end. Those two have no header to store.
    static size_t TakeHeader(char* data, size_t, size_t size, void* self)
    {
        auto& headers = static_cast<Transfer*>(self)->answer->headers;
        std::string_view line(data, size);
        if (line.starts_with("HTTP/"))
            headers.clear(); // the earlier headers belong to a redirect
        line = line.substr(0, line.find_last_not_of("\r\n ") + 1);
        const size_t colon = line.find(':');
        if (colon != line.npos) {
            // Skips the spaces after the colon. With nothing behind it the search gives npos,
            // which min turns into the line's end, so the value is empty.
            const std::string_view value = line.substr(std::min(line.find_first_not_of(' ', colon + 1), line.size()));
            headers.emplace_back(line.substr(0, colon), value);
        }
        return size;
    }

    WebRequest request;
    std::shared_ptr<WebAnswer> answer; // read by the main thread once the ticket is marked
    bool isTooLarge = false;
    std::shared_ptr<MainThread::Ticket> ticket;
    std::unique_ptr<CURL, HandleDeleter> handle;
    std::unique_ptr<curl_slist, HandleDeleter> headers;
    std::unique_ptr<curl_mime, HandleDeleter> form;
};

/// The single thread that runs all requests.
class WebThread {
public:
    WebThread() : thread([this] { Run(); }) {}
    ~WebThread()
    {
        {
            const std::lock_guard lock(mutex);
            ending = true;
        }
        // Ends a nap in curl_multi_poll. A wakeup that comes just before the poll is not lost; the
        // poll then returns at once.
        curl_multi_wakeup(multi.get());
        thread.join();
    }

    // Only parks the transfer. The web thread adds it to the multi handle, which must not be used
    // from two threads, apart from the wakeup.
    void Add(std::unique_ptr<Transfer> transfer)
    {
        {
            const std::lock_guard lock(mutex);
            arriving.push_back(std::move(transfer));
        }
        curl_multi_wakeup(multi.get());
    }

private:
    struct MultiDeleter {
        void operator()(CURLM* handle) const { curl_multi_cleanup(handle); }
    };

    void Run()
    {
        while (TakeArriving()) {
            int running = 0;
            curl_multi_perform(multi.get(), &running);
            int left = 0;
            // End removes the handle, which invalidates the message, so both values are passed by
            // copy.
            while (const CURLMsg* message = curl_multi_info_read(multi.get(), &left))
                if (message->msg == CURLMSG_DONE)
                    End(message->easy_handle, message->data.result);
            constexpr int kLongestNap = 60'000; // milliseconds; Add and the destructor wake it early
            curl_multi_poll(multi.get(), nullptr, 0, kLongestNap, nullptr);
        }
        // Requests still in flight are cut off without End, so their tickets stay unmarked. They
        // are detached here because the transfers are destroyed before the multi handle.
        for (const auto& transfer : transfers)
            curl_multi_remove_handle(multi.get(), transfer->Handle());
    }

    bool TakeArriving()
    {
        const std::lock_guard lock(mutex);
        for (auto& transfer : arriving) {
            curl_multi_add_handle(multi.get(), transfer->Handle());
            transfers.push_back(std::move(transfer));
        }
        arriving.clear();
        // Tells Run whether to go on; read under the same lock that the destructor takes to set
        // it.
        return !ending;
    }

    void End(CURL* handle, CURLcode result)
    {
        // Detached first, as erasing the transfer below destroys the handle.
        curl_multi_remove_handle(multi.get(), handle);
        const auto ended = std::ranges::find(transfers, handle, &Transfer::Handle);
        (*ended)->End(result);
        transfers.erase(ended);
    }

    std::unique_ptr<CURLM, MultiDeleter> multi{curl_multi_init()};
    std::mutex mutex;
    std::vector<std::unique_ptr<Transfer>> arriving;
    std::vector<std::unique_ptr<Transfer>> transfers; // used by the web thread only
    bool ending = false;
    std::thread thread; // last: it uses all of the above
};

PerRun<WebThread> webThread;
PerRun<bool> offline;

bool HasScheme(std::string_view url, std::string_view scheme)
{
    return url.size() > scheme.size() && strncasecmp(url.data(), scheme.data(), scheme.size()) == 0;
}

bool IsThisMachine(const std::string& url)
{
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), &curl_url_cleanup);
    char* host = nullptr;
    // Lets libcurl find the host, so that a user name or path reading "localhost" does not count.
    // An address that cannot be parsed gives false.
    if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0) ||
        curl_url_get(parsed.get(), CURLUPART_HOST, &host, 0))
        return false;
    const std::string name(host);
    curl_free(host);
    return name == "localhost" || name == "127.0.0.1" || name == "[::1]";
}

} // namespace

std::string_view WebAnswer::Header(std::string_view name) const
{
    // HTTP header names ignore case. The first match wins, and the view points into this answer,
    // so it must not outlive it.
    for (const auto& [known, value] : headers)
        if (known.size() == name.size() && strncasecmp(known.data(), name.data(), name.size()) == 0)
            return value;
    return {};
}

void Web::Send(WebRequest request, std::function<void(const WebAnswer&)> done)
{
    auto answer = std::make_shared<WebAnswer>();
    // The callback shares the answer with the transfer, so it is still there when the transfer has
    // been erased. `done` runs from MainThread::Step even when offline, not from within Send.
    auto ticket = MainThread::Expect([answer, done = std::move(done)] { done(*answer); });
    if (*offline) {
        answer->error = "offline";
        MainThread::Mark(ticket);
        return;
    }
    webThread->Add(std::make_unique<Transfer>(std::move(request), std::move(answer), std::move(ticket)));
}

std::string Web::Escape(std::string_view text)
{
    // libcurl takes a length of 0 as a request to measure the text itself, but a string_view need
    // not be terminated.
    if (text.empty())
        return {};
    char* escaped = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
    std::string result(escaped);
    curl_free(escaped);
    return result;
}

std::string Web::Unescape(std::string_view text)
{
    if (text.empty())
        return {};
    int size = 0;
    char* plain = curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &size);
    // Built with the size, because decoding "%00" yields a zero byte that would otherwise end the
    // text.
    std::string result(plain, static_cast<size_t>(size));
    curl_free(plain);
    return result;
}

bool Web::IsWebAddress(std::string_view url) { return HasScheme(url, "http://") || HasScheme(url, "https://"); }

// Plain HTTP is accepted for this machine only, as such a request does not leave it.
bool Web::IsConfidential(const std::string& url) { return HasScheme(url, "https://") || IsThisMachine(url); }

// Sends nothing: it only checks for a network, so a true result does not mean that the server
// answers.
bool Web::IsReachable(const std::string& url)
{
    if (*offline)
        return false;
    if (IsThisMachine(url))
        return true;
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
        return false;
    bool reachable = false;
    // Counts an interface that is running, is not the loopback and has an IPv4 or IPv6 address.
    // ifa_addr may be null, hence the test before its use.
    for (const ifaddrs* at = first; at; at = at->ifa_next)
        reachable = reachable || (at->ifa_addr && (at->ifa_flags & IFF_RUNNING) && !(at->ifa_flags & IFF_LOOPBACK) &&
                                  (at->ifa_addr->sa_family == AF_INET || at->ifa_addr->sa_family == AF_INET6));
    freeifaddrs(first);
    return reachable;
}

void Web::SetOffline() { *offline = true; }
bool Web::IsOffline() { return *offline; }

} // namespace engine
