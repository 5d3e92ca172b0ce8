#pragma once

#include "game/people/outfits/records/DressUpItemData.h"

#include <optional>
#include <span>
#include <string>
#include <vector>

namespace VidorudIvode {

/// The binary format of shipped outfits, little-endian: the item count, then per item its id, category and colour
/// count, then per colour the palette id, slider value and colour id. Strings are prefixed with their length as a 7-bit
/// varint.
class DressUpDataBinarySerializer {
public:
    /// Nullopt if the data is truncated.
    static std::optional<std::vector<DressUpItemData>> ReadAll(std::span<const char> bytes);
    static std::string WriteAll(const std::vector<DressUpItemData>& items);

    /// Reads "CustomData/Avatars/<avatarID>/items". Empty if the file is missing or damaged.
    static std::vector<DressUpItemData> LoadDataAll(const std::string& avatarID);
    /// Writes "<folder>/items.bytes".
    static void SaveData(const std::vector<DressUpItemData>& items, const std::string& folder);

    // A single item per file, without the count prefix. Paths are relative to the player's data folder.
    static std::optional<DressUpItemData> LoadData(const std::string& filePath);
    static void SaveData(const DressUpItemData& item, const std::string& folder, const std::string& fileName);
};

} // namespace VidorudIvode
