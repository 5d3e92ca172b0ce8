/*
 * Keeps the list of worn items and applies changes to it. An item goes in through SetItem, which
 * deals with special cases and second choices, copies the item if needed and hands it to PutOn. It
 * comes off through RemoveCurrentItem, which leaves the list itself to TakeOffCategory. The
 * queries read the same list, from the front for a category and from the back for the latest item
 * of a tab. Listeners learn of changes through the events, while the combined skin follows only
 * when RefreshSkeleton runs.
 */
#include "game/people/outfits/AttachmentsHandler.h"

#include "engine/core/Random.h"
#include "engine/render/Material.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/log/Log.h"
#include "game/people/SavableAvatar.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentHandlerTempData.h"
#include "game/people/outfits/DressUpScreen.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/colors/PalettesManager.h"

#include <algorithm>
#include <iterator>

namespace VidorudIvode {

namespace {

// The item's own palettes go first; an empty list, or a drawn reference that points to nothing,
// falls back to PalettesManager.
const ColorPalette* DrawRandomPalette(const ItemBaseSO& item)
{
    const auto& own = item.Data().availablePalettes;
    const ColorPalette* palette = own.empty() ? nullptr : engine::Random::Pick(own).Get();
    return palette ? palette : PalettesManager::TryGetRandomColorPalette(item);
}

ItemBaseSO* ItemOf(const SkinData* worn) { return worn ? &worn->DressUpItem() : nullptr; }

} // namespace

void AttachmentsHandler::Fields(engine::FieldVisitor& f)
{
    f("skeletonAnimation", skeletonAnimation);
    f("sourceMaterial", sourceMaterial);
    f("avatarAgeCategory", avatarAgeCategory);
    f("SavableAvatar", savableAvatar);
    f("AttachmentHandlerTempData", tempData);
    f("OnItemAdded", OnItemAdded);
    f("OnItemRemoved", OnItemRemoved);
    f("OnItemChanged", OnItemChanged);
    f("OnItemColorChanged", OnItemColorChanged);
    f("OnSkinReset", OnSkinReset);
    f.Getter("WornItemIDs", this, &AttachmentsHandler::WornItemIDs);
}

// Fills only the references that are still null, so assigned ones stay. The avatar and tempData
// may be missing without an error, and the code below tests both before use.
void AttachmentsHandler::Validate()
{
    if (!skeletonAnimation)
        skeletonAnimation = GetInChildren<engine::Skeleton>(true);
    if (!savableAvatar)
        savableAvatar = GetInParents<SavableAvatar>();
    if (!tempData)
        tempData = Get<AttachmentHandlerTempData>();
    if (!skeletonAnimation || !sourceMaterial)
        engine::LogError("{}: AttachmentsHandler needs a skeleton and a sourceMaterial", Name());
}

void AttachmentsHandler::Created()
{
    if (auto* facing = savableAvatar ? savableAvatar->Get<FlipOnDragController>() : nullptr)
        facing->OnFlip.Add(this, &AttachmentsHandler::SetFlippedAttachments);
    OnAttachmentSet.Add(this, &AttachmentsHandler::TryRefreshSkeleton);
    if (skinsData.empty()) // it may have been dressed while it was inactive
        InitSkin();
}

// The event comes before the list is cleared, so listeners can still read what was worn; no
// OnItemRemoved follows for the single pieces. The clear colour hides the bare skeleton until
// RefreshSkeleton sets white.
void AttachmentsHandler::InitSkin()
{
    OnSkinReset();
    skinsData.clear();
    sleevesRemoved = false; // otherwise the next jacket would not remove the sleeves
    flippable.Reset();
    skeletonAnimation->SetColor(engine::kClear);
}

void AttachmentsHandler::SetVisible(bool visible) { skeletonAnimation->SetEnabled(visible); }

// Queries

SkinData* AttachmentsHandler::GetSkinData(Category category) const
{
    const auto found = std::ranges::find(skinsData, category, &SkinData::GetCategory);
    return found == skinsData.end() ? nullptr : found->get();
}

ItemBaseSO* AttachmentsHandler::GetDressUpItem(Category category) const { return ItemOf(GetSkinData(category)); }

ItemBaseSO* AttachmentsHandler::GetDressUpItem(std::string_view itemID) const
{
    // Compares IDs, not addresses, since a worn item may be the clone made in SetItem.
    const auto found =
        std::ranges::find_if(skinsData, [&](const auto& worn) { return worn->ItemData().itemID == itemID; });
    return found == skinsData.end() ? nullptr : ItemOf(found->get());
}

ItemBaseSO* AttachmentsHandler::GetDressUpItemOrConflicting(Category category) const
{
    if (ItemBaseSO* item = GetDressUpItem(category))
        return item;
    for (const Category other : CategoriesSettingsManager::GetConflictingCategories(category))
        if (ItemBaseSO* item = GetDressUpItem(other))
            return item;
    return nullptr;
}

SkinData* AttachmentsHandler::GetLastSetDressUpSkinDataFromSubcategory(Category category) const
{
    const auto found = std::find_if(skinsData.rbegin(), skinsData.rend(), [&](const auto& worn) {
        return CategoryExtensions::IsSameSubcategory(worn->GetCategory(), category);
    });
    return found == skinsData.rend() ? nullptr : found->get();
}

ItemBaseSO* AttachmentsHandler::GetLastSelectedDressUpItemFromSubcategory(Category category) const
{
    return ItemOf(GetLastSetDressUpSkinDataFromSubcategory(category));
}

std::vector<DressUpItemData> AttachmentsHandler::GetItems() const
{
    std::vector<DressUpItemData> records;
    std::ranges::transform(skinsData, std::back_inserter(records), &SkinData::ItemData);
    return records;
}

std::vector<std::string> AttachmentsHandler::WornItemIDs() const
{
    std::vector<std::string> ids;
    std::ranges::transform(GetItems(), std::back_inserter(ids), &DressUpItemData::itemID);
    return ids;
}

// Putting on

void AttachmentsHandler::SetItemExternal(ItemBaseSO* item)
{
    if (AttachmentHandlerCustomizationSceneExtensions::IsCompatibleAgeCategory(*this, item))
        SetItem(item);
    else if (item)
        Log::MessageFormat({LogArea::AttachmentsHandler, this}, "Item {0} cannot be used by avatar age category {1}",
                           item->GetItemID(), avatarAgeCategory);
}

void AttachmentsHandler::SetItem(ItemBaseSO* item, SetItemOptions options)
{
    if (!item)
        return;
    std::shared_ptr<ItemBaseSO> held = item->Hold(); // keeps a worn copy alive if it is taken off below
    if (TrySetCustomBehavior(*held))
        return;
    // Choosing a worn item again takes it off and ends here. TryRemoveItem also gives true for a
    // worn item whose category cannot be removed, which then simply stays on. Hair_Full skips this
    // step and is put on again.
    if (held->GetCategory() != Category::Hair_Full && options.tryRemoveSelectedItem && TryRemoveItem(*held))
        return;
    const bool isInDressUpScreen = DressUpScreen::Current() != nullptr;
    options.trySetMissingItem = options.trySetMissingItem && (savableAvatar || isInDressUpScreen);
    TryRemovePreviousHairItems(*held);
    if (options.cloneItemBase && !isInDressUpScreen) {
        held = held->Clone();
        if (tempData)
            tempData->CacheOriginalItem(*held);
    }
    // held has to outlive this call: PutOn works on a plain reference, and a nested SetItem may
    // take the item off.
    PutOn(*held, options);
}

/// The order matters: several steps call SetItem again.
void AttachmentsHandler::PutOn(ItemBaseSO& item, const SetItemOptions& options)
{
    const Category category = item.GetCategory();
    RememberItem(item);
    const bool removeSleeves = options.removeTopSleeves || ShouldRemoveSleeves(item);
    // Goes before TryRemoveSleeves: when one jacket replaces another, taking off the old one calls
    // SetLastTop(false), which would bring back the sleeves that the new one had just removed.
    RemoveCurrentItem(category);
    TryRemoveSleeves(item);
    if (options.dressUpItemData)
        PalettesManager::LoadColorPalettes(item, *options.dressUpItemData);
    const ColorPalette* randomPalette =
        options.randomColor && category != Category::Body ? DrawRandomPalette(item) : nullptr;
    TryRemoveEyelashes(item);
    ApplyAttachments(item, randomPalette, options.dressUpItemData, removeSleeves);
    RemoveNotUsedAttachments(item);
    TrySetExtraItems(item, randomPalette);
    TryReApplyBodyParts(category);
    if (customEyeShadow && category == Category::Eyes)
        TrySetEyeshadow(customEyeShadow, false);
    if (options.trySetMissingItem)
        TrySetMissingItem(item, false);
    // Items put on by nested SetItem calls have raised their own events by now, so the outer item
    // reports last. Inside a single batch the count is 100, and the flag is false.
    OnItemAdded(item, assetLoadingCount == 0);
    OnItemChanged(category);
}

// The parameter is a copy, so a list taken from skinsData survives the clearing in InitSkin.
void AttachmentsHandler::SetSkinData(WornItems worn)
{
    InitSkin();
    skinsData = worn;
    for (const std::shared_ptr<SkinData>& one : worn) // or the rules would bring back what was undone
        RememberItem(one->DressUpItem());
    // PutOn does not run for these items, so the sleeve flag and the eyeshadow selector are worked
    // out from the list. Without a worn eyeshadow the old selector is dropped, or the next change
    // of eyes would put it on again.
    const ItemBaseSO* jacket = GetDressUpItem(Category::Jacket);
    sleevesRemoved = jacket && jacket->Data().shouldRemoveSleeve;
    const ItemBaseSO* eyeshadow = GetDressUpItem(Category::Eyeshadow);
    customEyeShadow = Borrowed(
        eyeshadow ? CategoriesSettingsManager::GetCategoriesSettings().TryGetCustomEyeShadow(*eyeshadow) : nullptr);
    for (const std::shared_ptr<SkinData>& one : worn)
        OnItemAdded(one->DressUpItem(), false);
}

void AttachmentsHandler::SetColor(const ColorPalette* palette, Category category, bool updateSkin)
{
    if (category == Category::NPC) {
        if (!DressUpScreen::Current())
            return;
        category = DressUpScreen::Current()->CurrentCategory();
    }
    SkinData* worn = GetLastSetDressUpSkinDataFromSubcategory(category);
    if (!worn || !worn->HasColoredAttachments())
        return;
    // A null palette recolours nothing but still allows the refresh.
    if (palette)
        worn->Recolor(*palette, DressUpScreen::SelectedColorSlot(), false);
    if (updateSkin)
        RefreshSkeleton();
}

// Taking off

bool AttachmentsHandler::TryRemoveItem(const ItemBaseSO& item)
{
    ItemBaseSO* worn = GetDressUpItem(item.GetItemID());
    if (!worn)
        return false;
    if (CategoriesSettingsManager::NonRemovableCategoriesContains(item.GetCategory()))
        return true;
    // Keeps the item alive once it has left skinsData, because its ExtraItems are read after the
    // removal. Extras go by category, so a different item worn in an extra's category comes off as
    // well.
    const std::shared_ptr<ItemBaseSO> held = worn->Hold();
    RemoveCurrentItem(held->GetCategory());
    for (const engine::Ref<ItemBaseSO>& extra : held->Data().ExtraItems)
        if (extra)
            RemoveCurrentItem(extra->GetCategory());
    RefreshSkeleton();
    return true;
}

void AttachmentsHandler::RemoveCurrentItem(Category category, bool triggerAction, bool trySetDefaultItem)
{
    // The entries in removed keep the items alive for the listeners, who already find them gone
    // from skinsData.
    const WornItems removed = TakeOffCategory(category);
    // Comes before the check for an empty result, so eyelashes go even when no eyes were worn. The
    // nested call asks for Eyelashes and therefore goes no deeper.
    if (category == Category::Eyes)
        RemoveCurrentItem(Category::Eyelashes);
    if (removed.empty())
        return;
    if (category == Category::Jacket)
        SetLastTop(false);
    if (triggerAction)
        for (const std::shared_ptr<SkinData>& worn : removed)
            OnItemRemoved(worn->DressUpItem());
    if (trySetDefaultItem && CategoriesSettingsManager::NonRemovableCategoriesContains(category))
        AttachmentHandlerCustomizationSceneExtensions::SetDefaultCloth(*this, category);
}

AttachmentsHandler::WornItems AttachmentsHandler::TakeOffCategory(Category category)
{
    const Categories conflicting = CategoriesSettingsManager::GetConflictingCategories(category);
    WornItems removed;
    // The predicate runs once for each entry, so a piece is logged and collected once, in worn
    // order. With A, B and C worn, B in the category and C in conflict with it, removed holds B
    // and C, and A stays.
    std::erase_if(skinsData, [&](const std::shared_ptr<SkinData>& worn) {
        if (worn->GetCategory() != category && !worn->DressUpItem().IsCategory(conflicting))
            return false;
        LogRemoved(*worn);
        removed.push_back(worn);
        return true;
    });
    return removed;
}

void AttachmentsHandler::LogRemoved(const SkinData& worn) const
{
    Log::MessageFormat({LogArea::AvatarSkins, this}, "Remove Skin {0} {1}", worn.GetCategory(), worn.SkinName());
}

} // namespace VidorudIvode
