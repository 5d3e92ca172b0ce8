#pragma once

#include "services/devtools/PackageVersion.h"

#include <memory>

namespace Kivorra {

/// Fills the console's "Versions" tab with one row per package.
class PackageVersions {
public:
    /// For packages outside the service layer. When the console already exists, their row is added at once.
    static void Register(std::unique_ptr<IOnPackageVersionAdd> provider);
    /// Called by the console when it is created.
    static void Init();
};

/// The analytics client puts its own version into every event.
class RuvuDiverPackageVersions {
public:
    static int GetMajorVersion();
    static int GetMinorVersion();
};

} // namespace Kivorra
