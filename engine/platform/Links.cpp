/*
 * Passes addresses to the desktop through xdg-open, and holds the launch link and the event for
 * later links. Open reports only that the first fork worked, not that an app was found.
 */
#include "engine/platform/Links.h"

#include "engine/core/PerRun.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cctype>

namespace engine {

namespace {

PerRun<std::string> launchLink;
PerRun<Event<const std::string&>> onReceived;

bool HasScheme(const std::string& address)
{
    const size_t colon = address.find(':');
    if (colon == address.npos || !std::isalpha(static_cast<unsigned char>(address[0])))
        return false;
    // The first character that a scheme cannot contain must be the colon: "mailto:x" gives 6 and
    // 6, but "a/b:c" gives 1 and 3.
    return address.find_first_not_of("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789+.-") == colon;
}

} // namespace

bool Links::Open(const std::string& address)
{
    if (!HasScheme(address))
        return false;
    const char* text = address.c_str();
    const pid_t child = fork();
    if (child == 0) { // double fork: the detached grandchild may outlive the game
        if (setsid() >= 0 && fork() == 0)
            execlp("xdg-open", "xdg-open", text, nullptr);
        _exit(0);
    }
    // Collects the child, which exits at once, so that no zombie remains.
    if (child > 0)
        waitpid(child, nullptr, 0);
    return child > 0;
}

const std::string& Links::LaunchLink() { return *launchLink; }
void Links::SetLaunchLink(std::string link) { *launchLink = std::move(link); }
Event<const std::string&>& Links::OnReceived() { return *onReceived; }

} // namespace engine
