#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace Kivorra::DeepLinking {

/// Takes links of the app's own kind, "scheme://authority/route?name=value&…", to whoever answers them.
class DeepLinkingManager {
public:
    using Parameters = std::map<std::string, std::string, std::less<>>; // unescaped
    using Route = std::function<void(const Parameters&)>;

    /// `address` is the part before the question mark.
    static void RegisterRoute(std::string address, Route route);
    /// Nothing happens when nobody answers it.
    static void OpenLink(std::string_view link);
};

} // namespace Kivorra::DeepLinking
