// The rules between worn items: tops and bottoms, sleeves, hair, eyes and body parts.

#include "game/people/outfits/AttachmentsHandler.h"

#include "game/core/log/Log.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

namespace {

using ItemPtr = std::shared_ptr<ItemBaseSO>;

ItemPtr HoldIfAny(ItemBaseSO* item) { return item ? item->Hold() : nullptr; }

// Returns the first matching extra item, skipping empty references, or null. The caller does not
// own the result.
template <class Predicate>
ItemBaseSO* FindExtraItem(const ItemBaseSO& item, Predicate suits)
{
    const std::vector<Ref<ItemBaseSO>>& extras = item.Data().ExtraItems;
    const auto found =
        std::ranges::find_if(extras, [&](const Ref<ItemBaseSO>& extra) { return extra && suits(*extra); });
    return found == extras.end() ? nullptr : found->Get();
}

void ResetToDefaultPalettes(ItemBaseSO& item)
{
    int index = 0;
    for (const DefaultColorPaletteData& entry : item.Data().defaultColorPalettes) {
        if (entry.palette)
            item.SetCustomColorPalette(*entry.MakePalette(), index);
        // Counts empty entries too, so each palette keeps its slot: {P, none, Q} sets slots 0 and
        // 2 and leaves slot 1 alone.
        ++index;
    }
}

} // namespace

// Tops and bottoms

void AttachmentsHandler::RememberItem(ItemBaseSO& item)
{
    if (CategoryExtensions::IsTopCategory(item.GetCategory()))
        lastTopItem = item.Hold();
    else if (CategoryExtensions::IsBottomCategory(item.GetCategory()))
        lastBottomItem = item.Hold();
    else if (item.GetCategory() == Category::Dresses)
        lastDressItem = item.Hold();
}

bool AttachmentsHandler::IsWorn(const ItemPtr& item) const
{
    // Compares addresses, so null is never worn, and another object with the same id does not
    // count.
    return std::ranges::any_of(skinsData, [&](const auto& worn) { return &worn->DressUpItem() == item.get(); });
}

// A bottom or rompers asks for a top, and a top asks for shorts unless rompers cover the legs;
// with a one-piece swimsuit nothing is added. Returns the chosen counterpart, or null if none was
// called for.
ItemPtr AttachmentsHandler::TrySetMissingItem(const ItemBaseSO& addedItem, bool setDefaultItem)
{
    if (IsItemSelected(Category::Swimwear_OnePiece))
        return nullptr;
    const Category added = addedItem.GetCategory();
    if (added == Category::Rompers || CategoryExtensions::IsBottomCategory(added))
        return SetCounterpart(lastTopItem, Category::Top, setDefaultItem);
    if (CategoryExtensions::IsTopCategory(added) && !IsItemSelected(Category::Rompers))
        return SetCounterpart(lastBottomItem, Category::Shorts, setDefaultItem);
    return nullptr;
}

/// Unless the remembered item is worn: puts it on, or else the first item of the category.
ItemPtr AttachmentsHandler::SetCounterpart(ItemPtr remembered, Category category, bool setDefaultItem)
{
    if (IsWorn(remembered))
        return nullptr;
    // Tries the remembered item, then the first of the category, then a random one;
    // `setDefaultItem` skips the remembered one. The local pointer keeps the item alive while
    // SetItem runs.
    ItemPtr item = setDefaultItem ? nullptr : std::move(remembered);
    if (!item)
        item = HoldIfAny(CategoriesSettingsManager::GetFirstItemFromCategory(avatarAgeCategory, category));
    if (!item)
        item = HoldIfAny(CategoriesSettingsManager::GetCategoriesSettings().GetRandomItem(category, avatarAgeCategory));
    SetItem(item.get());
    return item;
}

// Sleeves

bool AttachmentsHandler::ShouldRemoveSleeves(const ItemBaseSO& item) const
{
    const ItemBaseSO* jacket = GetDressUpItem(Category::Jacket);
    return jacket && jacket->Data().shouldRemoveSleeve && item.GetCategory() != Category::Jacket;
}

void AttachmentsHandler::TryRemoveSleeves(const ItemBaseSO& item)
{
    // Rebuilds the top only when the state changes: a jacket that removes sleeves, over an
    // untouched top, gives true against false and goes to SetLastTop(true), while a second such
    // jacket stops at the log.
    const bool wanted = item.Data().shouldRemoveSleeve;
    if (wanted == sleevesRemoved)
        Log::MessageFormat({LogArea::AttachmentsHandler, this}, "{0} already removed/added", wanted);
    else if (!lastTopItem && !lastDressItem)
        Log::Message("lastTopItem && lastDressItem is null", {LogArea::AttachmentsHandler, this});
    else if (item.GetCategory() == Category::Jacket)
        SetLastTop(wanted);
}

void AttachmentsHandler::SetLastTop(bool removeSleeves)
{
    const ItemPtr& item = IsItemSelected(Category::Dresses) ? lastDressItem : lastTopItem;
    if (IsWorn(item)) // one that was taken off may lie in the room, and must not come back
        ReApply(item, removeSleeves);
    // Set even when nothing was rebuilt, so TryRemoveSleeves compares the next jacket with what
    // this one asked for.
    sleevesRemoved = removeSleeves;
}

void AttachmentsHandler::TryReApplySleeves()
{
    // Rebuilds the top, or the dress if there is no top. With neither worn, the flag stays as it
    // is.
    for (const Category category : {Category::Top, Category::Dresses})
        if (ItemBaseSO* item = GetDressUpItem(category)) {
            ReApply(item->Hold(), false);
            sleevesRemoved = false;
            return;
        }
}

/// Rebuilds a worn item in its current colours. This does not count as taking it off, and brings no other item.
void AttachmentsHandler::ReApply(ItemPtr item, bool removeSleeves)
{
    // The entry has to go first: UpdateSkinData would find it by skin name and reuse a skin in
    // which the sleeves are still placed. `item` is held by value, so it outlives the SkinData
    // erased here.
    std::erase_if(skinsData, [&](const std::shared_ptr<SkinData>& worn) {
        const bool isIt = worn->SkinName() == item->Data().SkinName;
        if (isIt)
            LogRemoved(*worn);
        return isIt;
    });
    const DressUpItemData record = DressUpItemData::Of(*item);
    SetItem(item.get(), {.dressUpItemData = &record, .removeTopSleeves = removeSleeves, .trySetMissingItem = false});
}

// Items that come with others

void AttachmentsHandler::TryRemovePreviousHairItems(const ItemBaseSO& item)
{
    using enum Category;
    if (item.GetCategory() == Hair_Full)
        for (const Category piece : {Hair_Base, Hair_Back, Hair_Main, Hair_Fringe})
            RemoveCurrentItem(piece);
}

void AttachmentsHandler::TrySetExtraItems(const ItemBaseSO& item, const ColorPalette* randomPalette)
{
    // New eyes replace only those extras whose category is already worn; other items bring all of
    // theirs.
    for (const Ref<ItemBaseSO>& extra : item.Data().ExtraItems)
        if (extra && (item.GetCategory() != Category::Eyes || IsItemSelected(extra->GetCategory()))) {
            // The extra is a catalogue item and may still carry a colour that was set on it
            // earlier.
            ResetToDefaultPalettes(*extra);
            SetItem(extra.Get());
            // A hairdo is never worn itself: its random colour goes to its pieces.
            if (SkinData* piece = GetSkinData(extra->GetCategory());
                piece && randomPalette && item.GetCategory() == Category::Hair_Full) {
                piece->Recolor(*randomPalette, 0, true);
                TryRefreshSkeleton();
            }
        }
    // For eyes the loop passes over lashes when none are worn yet; this call puts them on
    // regardless.
    TryAddEyelashes(item);
}

void AttachmentsHandler::TryAddEyelashes(const ItemBaseSO& item)
{
    if (item.GetCategory() != Category::Eyes)
        return;
    for (const Ref<ItemBaseSO>& extra : item.Data().ExtraItems)
        if (extra && extra->GetCategory() == Category::Eyelashes) {
            ResetToDefaultPalettes(*extra);
            SetItem(extra.Get());
        }
}

// Keeps the lashes of the old eyes from staying on when the new eyes list none.
void AttachmentsHandler::TryRemoveEyelashes(const ItemBaseSO& item)
{
    const auto isLashes = [](const ItemBaseSO& extra) { return extra.GetCategory() == Category::Eyelashes; };
    if (item.GetCategory() == Category::Eyes && !FindExtraItem(item, isLashes))
        RemoveCurrentItem(Category::Eyelashes);
}

/// Gloves must cover the new hands, and the nose takes the new skin colour.
void AttachmentsHandler::TryReApplyBodyParts(Category category)
{
    if (category != Category::Body)
        return;
    for (const Category part : {Category::Gloves, Category::Nose})
        if (const ItemPtr item = HoldIfAny(GetDressUpItem(part))) {
            // Taken off and put on again, so that the part is rebuilt on the new body. The pointer
            // is held because the removal may release another owner.
            TryRemoveItem(*item);
            SetItem(item.get());
        }
}

// Eyeshadow

bool AttachmentsHandler::TrySetCustomBehavior(ItemBaseSO& item)
{
    if (item.Data().Behavior == CustomBehavior::SetDefaultEyeshadow)
        TrySetEyeshadow(item.Hold(), true);
    // True for any behaviour but None, even if no eyeshadow could be set, as when no eyes are
    // worn.
    return item.Data().Behavior != CustomBehavior::None;
}

/// A selector stands for one eyeshadow per eye shape: its extra items.
void AttachmentsHandler::TrySetEyeshadow(ItemPtr selector, bool tryRemove)
{
    const ItemBaseSO* eyes = GetDressUpItem(Category::Eyes);
    if (!eyes)
        return;
    const EyesShape shape = eyes->Data().eyesShape;
    // Fetched before the removal, because its id decides the toggle and its colours go to the new
    // variant.
    const ItemPtr before = HoldIfAny(GetDressUpItem(Category::Eyeshadow));
    RemoveCurrentItem(Category::Eyeshadow);

    const auto wasWorn = [&](const ItemBaseSO& extra) { return before && extra.GetItemID() == before->GetItemID(); };
    // Picking the selector whose variant is worn takes it off: with A worn and A among the extras,
    // nothing is put back.
    if (tryRemove && FindExtraItem(*selector, wasWorn)) {
        customEyeShadow = nullptr;
        return RefreshSkeleton();
    }
    // Remembered even if no variant fits these eyes, so the choice itself is kept.
    customEyeShadow = selector;
    ItemPtr variant =
        HoldIfAny(FindExtraItem(*selector, [&](const ItemBaseSO& extra) { return extra.Data().eyesShape == shape; }));
    if (!variant) {
        Log::MessageFormat({LogArea::AvatarSkins, this}, "Eyeshadow not compatible: {0} with eyes shape: {1}",
                           selector->GetItemID(), shape);
        return RefreshSkeleton();
    }
    if (!before)
        return SetItem(variant.get());
    DressUpItemData colors = DressUpItemData::Of(*before); // as a record, so that the catalogue item keeps its own
    // The old colours under the new id: a red A gives a red B.
    colors.itemID = variant->GetItemID();
    SetItem(variant.get(), {.dressUpItemData = &colors});
}

} // namespace VidorudIvode
