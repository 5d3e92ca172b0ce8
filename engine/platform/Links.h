#pragma once

#include "engine/core/Event.h"

#include <string>

namespace engine {

/// Opens URLs in other apps (browser, mail, store), and receives the deep links that the OS passes to this app.
class Links {
public:
    /// False if the address has no scheme, such as "https:" or "mailto:", or fork fails.
    static bool Open(const std::string& address);

    /// The link that started the app; empty when there is none.
    static const std::string& LaunchLink();
    static void SetLaunchLink(std::string link);
    /// Raised by the platform for each link that is opened while the app runs.
    static Event<const std::string&>& OnReceived();
};

} // namespace engine
