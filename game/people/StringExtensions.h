#pragma once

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
};

} // namespace VidorudIvode
