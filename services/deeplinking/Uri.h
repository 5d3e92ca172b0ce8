#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace Kivorra::DeepLinking {

/// An absolute link: "scheme://authority/path?query#fragment".
struct Uri {
    using Query = std::map<std::string, std::string, std::less<>>; // the values are still escaped

    std::string scheme;    // lower case
    std::string authority; // lower case
    std::string pathAndQuery;

    /// Nullopt for text of any other form.
    static std::optional<Uri> Parse(std::string_view text);
    /// Routes are compared without their leading and trailing slashes.
    static std::string_view TrimRoute(std::string_view route);

    std::string_view Route() const;
    /// Pairs without a value are skipped. Nullopt if a name occurs twice.
    std::optional<Query> ParseQueryString() const;
};

} // namespace Kivorra::DeepLinking
