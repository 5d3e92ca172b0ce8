#pragma once

#include <charconv>
#include <optional>
#include <string_view>

namespace engine {

/// Empty unless the whole text is a decimal number that fits T. Allows no blanks and no "+", and ignores the locale.
template <class T>
std::optional<T> ParseNumber(std::string_view text)
{
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

} // namespace engine
