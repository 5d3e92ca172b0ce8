#pragma once

#include "engine/reflection/Enum.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Kivorra {

/// The app-analytics library of the device. This platform has none: events go to the log.
class AppAnalytics {
public:
    ENGINE_NESTED_ENUM(DependencyStatus, Available = 0, Unavailable = 1)

    struct Parameter {
        std::string name;
        std::variant<std::string, int64_t, double> value;
    };
    using Parameters = std::vector<Parameter>;

    /// Answers on the game's thread, in a later frame.
    static void CheckAndFixDependencies(std::function<void(DependencyStatus)> done);
    /// While off, events are dropped. On until it is first set.
    static void SetCollectionEnabled(bool on);

    static void LogEvent(std::string_view name, const Parameters& parameters);
    static void LogEvent(std::string_view name, std::string parameter, std::string value)
    {
        LogEvent(name, {{std::move(parameter), std::move(value)}});
    }

    /// "name, key: value, …"
    static std::string Describe(std::string_view name, const Parameters& parameters);
};

} // namespace Kivorra
