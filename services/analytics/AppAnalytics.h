#pragma once

#include <string_view>

namespace Kivorra {

/// The app-analytics library of the device. This platform has none: events go to the log.
class AppAnalytics {
public:
    static void LogEvent(std::string_view name, std::string_view parameter, std::string_view value);
};

} // namespace Kivorra
