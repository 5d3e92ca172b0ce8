#pragma once

#include <string>

namespace engine {

/// Addresses that other apps of the device open: pages, mail, a store.
class Links {
public:
    /// False when it is no address, like "https://…" or "mailto:…".
    static bool Open(const std::string& address);
};

} // namespace engine
