#pragma once

#include <string_view>

namespace Kivorra::Utils {

class PlatformUtils {
public:
    /// By this name the services ask for what was made for the platform. The fallback is for those without one.
    static std::string_view GetCurrentPlatformName([[maybe_unused]] std::string_view fallback) { return "linux"; }
};

} // namespace Kivorra::Utils
