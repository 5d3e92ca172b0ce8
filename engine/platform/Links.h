#pragma once

#include "engine/core/Event.h"

#include <string>

namespace engine {

/// Addresses that other apps of the device open: pages, mail, a store. And links that the device hands to this app.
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
