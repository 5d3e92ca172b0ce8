#pragma once

#include "services/devtools/PackageVersion.h"

namespace Kivorra {

/// The hidden console of the developers.
class DebugConsole {
public:
    static bool IsOpen() { return false; } // TODO(console): build the console
    static void AddSDKVersion(const std::vector<PackageVersion>& versions);
    static const std::vector<std::string>& VersionRows(); // one for each package
};

} // namespace Kivorra
