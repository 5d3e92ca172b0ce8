#pragma once

#include "game/core/names/AvatarEnums.h"

#include <string>
#include <string_view>

namespace VidorudIvode {

struct SavableItemData;

/// The avatars that the player has made: how many there are, and which one the dress-up screen opens.
class AvatarRoster {
public:
    static constexpr std::string_view SELECTED_AVATAR_KEY = "selected_avatar_key";
    static constexpr std::string_view EXISTING_AVATARS_COUNT_KEY = "existing_avatars_count";

    static int Count();
    static std::string IdOf(int number);

    /// Empty when none is selected.
    static std::string SelectedID();
    static void Select(const std::string& avatarID);

    /// Makes the next avatar, selects it and puts it into the avatar bar. Its record, its place and the
    /// count reach the disk together.
    static std::string SaveNewAvatarData(AvatarAgeCategory ageCategory);
    /// A new record for an avatar that has lost its own. The clothes, which have files of their own, tell its age.
    static SavableItemData ReplaceLostRecord(const std::string& avatarID);
};

} // namespace VidorudIvode
