#pragma once

#include "game/people/outfits/records/DressUpItemData.h"

#include <optional>
#include <span>
#include <string>
#include <vector>

namespace VidorudIvode {

/// The outfits in which people come with the game, in little-endian bytes: how many things, and of
/// each its id, its category, and how many colours it has; of each colour the palette's id, the
/// slider's value, and which one it is. Texts begin with their length, in groups of seven bits.
class DressUpDataBinarySerializer {
public:
    /// None when the bytes end early.
    static std::optional<std::vector<DressUpItemData>> ReadAll(std::span<const char> bytes);
    static std::string WriteAll(const std::vector<DressUpItemData>& items);

    /// From "CustomData/Avatars/<avatarID>/items"; nothing when there is no such file, or a damaged one.
    static std::vector<DressUpItemData> LoadDataAll(const std::string& avatarID);
    /// To "<folder>/items.bytes".
    static void SaveData(const std::vector<DressUpItemData>& items, const std::string& folder);

    // One thing in a file of its own, without the number before it. Paths lie below the player's data.
    static std::optional<DressUpItemData> LoadData(const std::string& filePath);
    static void SaveData(const DressUpItemData& item, const std::string& folder, const std::string& fileName);
};

} // namespace VidorudIvode
