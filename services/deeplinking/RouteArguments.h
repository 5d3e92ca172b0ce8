/*
 * Turns the text values of a link's query into typed arguments for route methods. ArgumentFrom
 * looks up a parameter by name, unescapes its value and passes it to the Converter for the
 * parameter's type. Converters build on each other: enumerations use the one for int, and lists
 * use the one for their element type. A type without a Converter does not compile as a route
 * parameter.
 */
#pragma once

#include "engine/core/ParseNumber.h"
#include "engine/platform/Web.h"
#include "engine/reflection/Enum.h"
#include "services/base/TextUtils.h"
#include "services/deeplinking/Uri.h"
#include "services/devtools/SDKDebug.h"

#include <concepts>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

namespace Kivorra::DeepLinking {

/// Converts the text of a query value to a route's parameter type. `Parse` returns nullopt for invalid text.
template <class T>
struct Converter;

template <>
struct Converter<std::string> {
    static std::string Name() { return "text"; }
    static std::optional<std::string> Parse(std::string_view text) { return std::string(text); }
};

// Needed beside the arithmetic version, which would otherwise take bool as well. Accepts "true"
// and "false" in any case; "1" is invalid.
template <>
struct Converter<bool> {
    static std::string Name() { return "boolean"; }
    static std::optional<bool> Parse(std::string_view text)
    {
        const std::string word = TextUtils::ToLower(text);
        return word == "true" || word == "false" ? std::optional(word == "true") : std::nullopt;
    }
};

template <class T>
    requires std::is_arithmetic_v<T>
struct Converter<T> {
    static std::string Name() { return std::integral<T> ? "integer" : "number"; }
    static std::optional<T> Parse(std::string_view text) { return engine::ParseNumber<T>(text); }
};

/// An ENGINE_ENUM, by name or number.
template <class T>
    requires std::is_enum_v<T>
struct Converter<T> {
    static std::string Name() { return "enumeration"; }
    static std::optional<T> Parse(std::string_view text)
    {
        // The number is tried first, and text that is not an integer is looked up as a name.
        const auto number = Converter<int>::Parse(text);
        return number ? static_cast<T>(*number) : engine::FromName<T>(text);
    }
};

/// "1;2;3"
template <class T>
struct Converter<std::vector<T>> {
    static std::string Name() { return Converter<T>::Name() + "[]"; }
    static std::optional<std::vector<T>> Parse(std::string_view text)
    {
        std::vector<T> elements;
        for (const std::string_view part : TextUtils::Split(text, ';')) {
            const auto element = Converter<T>::Parse(part);
            // One invalid element rejects the whole list: "1;x;3" as integers gives nullopt, so
            // the route method receives an empty list.
            if (!element)
                return {};
            elements.push_back(*element);
        }
        return elements;
    }
};

/// The type's default when the query lacks the name or, after a log line, when its value cannot be converted.
template <class T>
T ArgumentFrom(const Uri::Query& query, std::string_view name)
{
    const auto found = query.find(name);
    if (found == query.end())
        return {};
    // Unescaped only now that the query has been split, so "a%26b" arrives as "a&b" and not as two
    // pairs. Lists are split after this step, so "1%3B2" still has two elements.
    const std::string text = engine::Web::Unescape(found->second);
    const std::optional<T> value = Converter<T>::Parse(text);
    if (!value)
        SDKDebug::LogFormattedString(SDKDebug::ServiceName::DeepLinking,
                                     "[DeepLinking] Error! Provided parameter {0} cannot be converted to {1}. \n"
                                     "Full message: '{2}' is not a valid {1}",
                                     name, Converter<T>::Name(), text);
    // T() is 0 for numbers, false for bool and empty for text and lists, so a route method is
    // called even with a bad argument.
    return value.value_or(T());
}

} // namespace Kivorra::DeepLinking
