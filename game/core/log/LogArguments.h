#pragma once

#include "engine/core/Color.h"
#include "engine/core/Ref.h"
#include "engine/reflection/Enum.h"

#include <fmt/args.h>

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace VidorudIvode {

/// The arguments of a formatted log line, and their colours.
class LogArguments {
public:
    template <class... Args>
    explicit LogArguments(const Args&... args)
    {
        (Add(args), ...);
    }
    /// If the format does not match the arguments, logs an error and returns it unformatted.
    std::string Format(std::string_view format) const;

    /// Wraps the text in <color> tags for the log viewer. kClear leaves it unchanged.
    static std::string Colored(std::string_view text, engine::Color color);

private:
    /// Applies to the previous argument, or to the next if that already has a colour.
    void Add(engine::Color color);
    template <class T>
    void Add(const T& value)
    {
        if constexpr (std::convertible_to<T, const engine::Referable*>)
            values.push_back(NameOfThing(value));
        else if constexpr (std::convertible_to<T, const char*>)
            values.push_back(std::string(value ? static_cast<const char*>(value) : ""));
        else if constexpr (std::is_enum_v<T>)
            values.push_back(std::string(engine::NameOf(value)));
        else
            values.push_back(value);
        colors.push_back(std::exchange(nextColor, engine::kClear));
    }
    static std::string NameOfThing(const engine::Referable* thing); // empty for null

    fmt::dynamic_format_arg_store<fmt::format_context> values;
    std::vector<engine::Color> colors; // one per value; kClear if uncoloured
    engine::Color nextColor = engine::kClear;
};

} // namespace VidorudIvode
