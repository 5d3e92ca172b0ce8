#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>
#include <variant>

namespace Kivorra {

/// The app-analytics library of the device. This platform has none: events go to the log.
class AppAnalytics {
public:
    struct Parameter {
        std::string_view name;
        std::variant<std::string_view, int64_t> value;
    };

    static void LogEvent(std::string_view name, std::initializer_list<Parameter> parameters);
    static void LogEvent(std::string_view name, std::string_view parameter, std::string_view value)
    {
        LogEvent(name, {{parameter, value}});
    }
};

} // namespace Kivorra
