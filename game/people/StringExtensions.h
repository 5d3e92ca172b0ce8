#pragma once

#include <algorithm>
#include <initializer_list>
#include <string_view>

namespace VidorudIvode {

/// Classifies avatars by their instance id.
class StringExtensions {
public:
    static constexpr std::string_view kAvatarPrefix = "Avatar_";

    static constexpr bool IsAvatar(std::string_view id) { return id.starts_with(kAvatarPrefix); }
    /// The prefix and then digits alone: "Avatar_12".
    static constexpr bool IsPlayerCreatedCharacter(std::string_view id)
    {
        return IsAvatar(id) && id.size() > kAvatarPrefix.size() &&
               id.find_first_not_of("0123456789", kAvatarPrefix.size()) == id.npos;
    }
    static constexpr bool IsNPCCharacter(std::string_view id) { return !IsPlayerCreatedCharacter(id); }

    /// True if one of the strings occurs in the input. Empty strings never match.
    static constexpr bool ContainsAny(std::string_view input, std::initializer_list<std::string_view> strings)
    {
        return std::ranges::any_of(
            strings, [input](std::string_view part) { return !part.empty() && input.find(part) != input.npos; });
    }
};

} // namespace VidorudIvode
