#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <vector>

namespace Kivorra {

/// One part of the program, as developers look it up.
struct PackageVersion {
    std::string name;
    std::string version;
    std::optional<std::chrono::year_month_day> date; // of its release

    /// "Kivorra Base: 2.1.92 October 15, 2025"
    std::string ToString() const;
    /// The name with blanks between its words, ending in "Package".
    std::string GetFormattedName() const;
};

/// What a package implements to tell of its parts.
class IOnPackageVersionAdd {
public:
    virtual ~IOnPackageVersionAdd() = default;
    virtual void OnPackageVersionAdd() = 0;
};

} // namespace Kivorra
