#pragma once

#include "engine/core/Event.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/records/DressUpItemData.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

class ItemizationData;
class SavableAvatar;

/// The store of glam changes: what was put on or taken off an avatar or mannequin outside the
/// dress-up screen. One file per item under "GlamChanges/<owner id>"; nothing is cached.
class AvatarStylingDataManager {
public:
    /// Loads the catalogue ahead of its first use.
    static void Init();
    static CategoriesSO* CategoriesData();
    static const ItemizationData* GetItemizationData();
    static ItemBaseSO* GetItem(std::string_view itemID, Category category);

    /// Replaces the records that the item excludes. With `replaceOriginalItems` it joins the main outfit instead.
    static void SaveAddedDressUpItem(const std::string& ownerID, ItemBaseSO& item, bool replaceOriginalItems = false,
                                     bool trySaveFoundItem = false);
    static void TrySaveFoundItem(ItemBaseSO* item, const std::string& avatarID);
    /// An item was worn for the first time and is now offered in the dress-up screen. With the avatar's id.
    static engine::Event<ItemBaseSO&, const std::string&>& OnItemFound();

    /// Nullopt if the owner has no folder.
    static std::optional<std::vector<DressUpItemData>> TryGetStylingItemsData(std::string_view ownerID);
    static void TryDeleteGlamItem(std::string_view ownerID, std::string_view itemID);
    static void TryDeleteAddedItemsByCategory(std::string_view ownerID, const std::vector<Category>& categories);

    /// Takes the item's category off and remembers that.
    static void RemoveStylingItemFromAvatar(const ItemBaseSO& item, SavableAvatar& avatar);
    /// Before an iris is put on: eyes without a shape make way for the default eyes. The id may be empty.
    static void TrySetDefaultEyes(AttachmentsHandler& handler, const std::string& avatarID);
    /// After an iris was taken off: the eyes of the saved outfit come back, and it returns true, if they had made way
    /// for it. The record of that change stays.
    static bool TrySetOriginalNPCEyes(AttachmentsHandler& handler, const std::string& avatarID);
    /// The same for the avatar's own iris, unless that is what was taken off.
    static void TrySetOriginalIris(AttachmentsHandler& handler, const std::string& avatarID,
                                   std::string_view takenOffID);
};

class AttachmentHandlerDataManager {
public:
    /// Notes the categories as taken off, and deletes their glam changes.
    static void DeleteAvatarItemDataByCategory(const std::vector<Category>& categories, SavableAvatar& avatar);
};

} // namespace VidorudIvode
