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

/// The values of a formatted line, and their colours.
class LogArguments {
public:
    template <class... Args>
    explicit LogArguments(const Args&... args)
    {
        (Add(args), ...);
    }
    /// A format that does not fit the values is reported, and shown as it stands.
    std::string Format(std::string_view format) const;

    /// In tags that a viewer of the log turns into colour; as it is when the colour is clear.
    static std::string Colored(std::string_view text, engine::Color color);

private:
    /// Belongs to the value before it, or to the next one when that has its colour.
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
    static std::string NameOfThing(const engine::Referable* thing); // empty for none

    fmt::dynamic_format_arg_store<fmt::format_context> values;
    std::vector<engine::Color> colors; // one for each value; clear when it has none
    engine::Color nextColor = engine::kClear;
};

} // namespace VidorudIvode
