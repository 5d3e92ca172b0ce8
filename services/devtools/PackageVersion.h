#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <vector>

namespace Kivorra {

/// Name and version of one package, for the developer console.
struct PackageVersion {
    std::string name;
    std::string version;
    std::optional<std::chrono::year_month_day> date; // release date

    /// "Kivorra Base: 2.1.92 October 15, 2025"
    std::string ToString() const;
    /// The name with blanks between its words, ending in "Package".
    std::string GetFormattedName() const;
};

/// Implemented by packages that report their versions.
class IOnPackageVersionAdd {
public:
    virtual ~IOnPackageVersionAdd() = default;
    virtual void OnPackageVersionAdd() = 0;
};

} // namespace Kivorra
