#pragma once

#include <string_view>

namespace Kivorra {

/// What the maker sets from afar. None is fetched, so all readers go by their defaults.
class AppConfig {
public:
    static constexpr std::string_view PACKAGE_VERSION = "2021-02-25";
    static void Init() {}
    static void Update() {}
};

} // namespace Kivorra
