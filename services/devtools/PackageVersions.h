#pragma once

namespace Kivorra {

class RuvuDiverPackageVersions {
public:
    // TODO(console): read these from the package's version record
    static int GetMajorVersion() { return 2; }
    static int GetMinorVersion() { return 1; }
};

} // namespace Kivorra
