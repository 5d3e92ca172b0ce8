// Puts an avatar's outfit together from what is shipped, saved, taken off and changed.

#include "game/people/outfits/AttachmentsHandler.h"

#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/people/StringExtensions.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentHandlerTempData.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/DressUpDataBinarySerializer.h"
#include "game/people/outfits/records/RemovedCategoriesData.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace VidorudIvode {

namespace {

using Records = std::vector<DressUpItemData>;
using DefaultOutfit = AttachmentHandlerCustomizationSceneExtensions;

/// A record of an item missing from the catalogue replaces nothing, or that category would be left empty.
void ReplaceByCategory(Records& outfit, std::optional<Records> changes)
{
    if (!changes)
        return;
    for (DressUpItemData& change : *changes)
        if (CategoriesSettingsManager::GetItemByID(change.itemID, change.category)) {
            // Clears the whole category, so of two changes for one category the last wins. The
            // change goes to the end: top A and shorts B, with a new top C, become shorts B, top
            // C.
            std::erase_if(outfit, [&](const DressUpItemData& worn) { return worn.category == change.category; });
            outfit.push_back(std::move(change));
        }
}

bool Has(const Records& outfit, Category category)
{
    return std::ranges::find(outfit, category, &DressUpItemData::category) != outfit.end();
}

/// Eyes that came later would take the saved lashes off and leave the iris unseen.
int DressingRank(const DressUpItemData& record)
{
    return record.category == Category::Body ? 0 : record.category == Category::Eyes ? 1 : 2;
}

/// Rooms save only what differs from the saved outfit, so even an avatar who was just made needs one.
Records SaveFirstOutfit(AttachmentsHandler& handler, const std::string& avatarID)
{
    handler.SetItemsFromList(DefaultOutfit::GetDefaultItems(handler), true);
    // Read back from the handler, so the saved records describe what was really put on, with its
    // colours.
    Records outfit = handler.GetItems();
    const SaveTogether together;
    for (const DressUpItemData& record : outfit)
        DataManager::SaveData(record.itemID, record, avatarID);
    return outfit;
}

} // namespace

Records AttachmentHandlerExtensions::LoadDefaultItems(const std::string& avatarID)
{
    Records outfit;
    // Only these avatars start from a shipped outfit; for the others the saved records are the
    // whole of it, and the result may be empty.
    if (StringExtensions::IsNPCCharacter(avatarID))
        outfit = DressUpDataBinarySerializer::LoadDataAll(avatarID);
    ReplaceByCategory(outfit, DataManager::LoadAllData<DressUpItemData>(avatarID));
    return outfit;
}

void AttachmentsHandler::ResetAvatar(bool setDefaultClothes)
{
    InitSkin();
    customEyeShadow = nullptr;
    if (setDefaultClothes)
        DefaultOutfit::SetDefaultClothes(*this);
}

void AttachmentsHandler::ForgetWearer()
{
    // The exchange empties skinsData before the first OnItemRemoved, so nothing called from it can
    // find the old items there or disturb the loop.
    for (const std::shared_ptr<SkinData>& worn : std::exchange(skinsData, {})) // with their lights and animations
        OnItemRemoved(worn->DressUpItem());
    // Left in place, these would let SetCounterpart dress the next wearer in the last one's
    // clothes.
    lastTopItem = lastBottomItem = lastDressItem = nullptr;
    itemSkinsData = emotionSkinsData = customSkinsData = {};
}

// The flag in the result is true when the avatar's own outfit was put on, false when the default
// one was.
AttachmentsHandler::LoadedOutfit AttachmentsHandler::LoadAvatar(const std::string& avatarID)
{
    Records outfit = AttachmentHandlerExtensions::LoadDefaultItems(avatarID);
    if (outfit.empty() && StringExtensions::IsPlayerCreatedCharacter(avatarID))
        outfit = SaveFirstOutfit(*this, avatarID);
    const auto removed = RemovedCategoriesData::LoadRemovedCategoriesData(avatarID);
    // Done before the caching, so a removed category is not remembered as an original item.
    std::erase_if(outfit, [&](const DressUpItemData& record) { return removed.Contains(record.category); });
    if (tempData)
        tempData->CacheOriginalItems(outfit);
    const Records changes = AvatarStylingDataManager::TryGetStylingItemsData(avatarID).value_or(Records());
    // Changes alone do not make an outfit: with no records under them the default one is worn.
    if (!outfit.empty())
        ReplaceByCategory(outfit, changes);
    if (outfit.empty() || !DefaultOutfit::HasChanges(*this, outfit))
        return {false, SetItemsFromList(DefaultOutfit::GetDefaultItems(*this), true)};

    // Eyes bring lashes. An outfit from the dress-up screen lists them too, unless they were taken off there.
    const bool areLashesOff = StringExtensions::IsPlayerCreatedCharacter(avatarID) &&
                              !Has(outfit, Category::Eyelashes) && !Has(changes, Category::Eyes);
    // One batch around both steps, so the lashes brought by the eyes are gone before the skeleton
    // is refreshed.
    const Batch batch(*this);
    std::vector<ItemBaseSO*> loadedItems = SetItemsFromList(std::move(outfit), false);
    if (areLashesOff)
        RemoveCurrentItem(Category::Eyelashes);
    return {true, std::move(loadedItems)};
}

std::vector<ItemBaseSO*> AttachmentsHandler::SetItemsFromList(Records records, bool setDefaultColor)
{
    const DressUpCategoriesSettings& settings = CategoriesSettingsManager::GetCategoriesSettings();
    // Stable, so records of one rank keep their order: top, eyes, gloves, body become body, eyes,
    // top, gloves.
    std::ranges::stable_sort(records, {}, DressingRank);
    std::vector<ItemBaseSO*> loadedItems;
    const Batch batch(*this);
    for (const DressUpItemData& record : records) {
        ItemBaseSO* item = settings.GetItemByID(record.itemID, record.category);
        // The lookup may give null, and `item` is used unchecked below, so null must not pass
        // here.
        if (!DefaultOutfit::IsCompatibleAgeCategory(*this, item))
            continue;
        // The list is taken as complete, so no counterparts are added. With the toggle left on,
        // lashes that came with the eyes would be taken off again by their own record.
        SetItem(item, {.dressUpItemData = &record, .trySetMissingItem = false, .tryRemoveSelectedItem = false});
        if (setDefaultColor && settings.IsDefaultItem(*item))
            SetColor(settings.DefaultColorPalette.Get(), record.category, false);
        // Finds the selector again from the saved variant, as TrySetEyeshadow stores it when one
        // is picked.
        if (item->GetCategory() == Category::Eyeshadow)
            customEyeShadow = Borrowed(settings.TryGetCustomEyeShadow(*item));
        loadedItems.push_back(item);
    }
    return loadedItems;
}

} // namespace VidorudIvode
