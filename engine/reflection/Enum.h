#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The names of one enumeration, in the order of its declaration.
class EnumNames {
public:
    struct Entry {
        std::string name;
        int value;
    };

    /// Parses the stringified enumerator list.
    explicit EnumNames(std::string_view declaration);

    const std::vector<Entry>& Entries() const { return entries; }
    /// Empty for a value without a name.
    std::string_view Name(int value) const;
    /// One name, or several joined by "|" for flags.
    std::optional<int> Value(std::string_view name) const;

private:
    std::vector<Entry> entries;
    std::vector<int> byValue; // indices sorted by value, for binary search
};

template <class E>
std::string_view NameOf(E value)
{
    return NamesOf(value).Name(static_cast<int>(value));
}

template <class E>
std::optional<E> FromName(std::string_view name)
{
    const auto value = NamesOf(E{}).Value(name);
    return value ? std::optional<E>(static_cast<E>(*value)) : std::nullopt;
}

} // namespace engine

/// Declares an enum with run-time names: ENGINE_ENUM(DayCycle, Day = 0, Night = 1). Values must be integer literals or
/// shifts (`1 << 2`), or be left out.
#define ENGINE_ENUM(Name, ...)                                                                                         \
    enum class Name : int { __VA_ARGS__ };                                                                             \
    inline const engine::EnumNames& NamesOf(Name)                                                                      \
    {                                                                                                                  \
        static const engine::EnumNames names(#__VA_ARGS__);                                                            \
        return names;                                                                                                  \
    }

/// ENGINE_ENUM for an enum nested in a class.
#define ENGINE_NESTED_ENUM(Name, ...)                                                                                  \
    enum class Name : int { __VA_ARGS__ };                                                                             \
    friend const engine::EnumNames& NamesOf(Name)                                                                      \
    {                                                                                                                  \
        static const engine::EnumNames names(#__VA_ARGS__);                                                            \
        return names;                                                                                                  \
    }
