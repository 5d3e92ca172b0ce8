#pragma once

#include <string_view>

namespace Kivorra::Utils {

class PlatformUtils {
public:
    /// The platform name that the services use in requests. `fallback` is for platforms without a name.
    static std::string_view GetCurrentPlatformName([[maybe_unused]] std::string_view fallback) { return "linux"; }
};

} // namespace Kivorra::Utils
