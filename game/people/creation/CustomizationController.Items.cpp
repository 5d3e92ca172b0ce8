/*
 * Builds the list of items for a category and fills the grid with those the player may use.
 * Opening a category stores it, rebuilds the grid and then updates the colour controls from the
 * worn item. Candidates come from the catalogue, filtered by the age of the shown avatar, and a
 * second check on unlocking decides which are offered. The same two steps also tell whether a
 * category has anything to offer.
 */
#include "game/people/creation/CustomizationController.h"

#include "engine/core/Log.h"
#include "engine/scene/Object.h"
#include "game/core/names/AvatarEnums.h"
#include "game/devtools/cheats/StylingCheats.h"
#include "game/people/creation/colors/ColorSlider.h"
#include "game/people/creation/colors/ColorTabsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/widgets/grid/InfiniteCell.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"

#include <algorithm>
#include <vector>

// Which items the grid offers.

namespace VidorudIvode {

namespace {

constexpr size_t ITEM_BUFFER_MAX = 512;

} // namespace

// Leaves the grid alone when the category is already open. Callers that need a rebuild anyway,
// such as an age change, use OpenCategory.
void CustomizationController::TryOpenCategory(Category category)
{
    if (category != currentCategory)
        OpenCategory(category);
}

void CustomizationController::OpenCategory(Category category)
{
    // Set first, since UpdateColorSelection reads it to find the worn item.
    currentCategory = category;
    ShowItems(category);
    ColorTabsController::Instance()->Hide();
    UpdateColorSelection();
}

void CustomizationController::UpdateColorSelection() const
{
    ColorSlider::Instance()->TrySelect(
        GetAttachmentsHandler().GetLastSelectedDressUpItemFromSubcategory(currentCategory));
}

std::vector<ItemBaseSO*> CustomizationController::GetDressupItemsArray(Category category) const
{
    const CategoriesSO& catalogue = *AvatarStylingDataManager::CategoriesData();
    const AvatarAgeCategory age = GetAttachmentsHandler().GetAvatarAgeCategory();
    std::vector<ItemBaseSO*> items;
    // Holds `items` by reference, so it sees what was added so far and refuses an item that
    // several groups list.
    const auto isWanted = [&](const engine::Ref<ItemBaseSO>& item) {
        return DressUpCategoriesSettings::IsAvatarCanUseItem(age, item.Get()) &&
               std::ranges::find(items, item.Get()) == items.end();
    };

    for (const engine::Ref<CategorySO>& group : catalogue.Categories()) {
        if (!CategoryExtensions::IsSameSubcategory(group->GetCategory(), category))
            continue;
        for (const engine::Ref<ItemBaseSO>& item : group->DressupItems()) {
            if (!isWanted(item))
                continue;
            // With 512 items held, each further match is logged and left out.
            if (items.size() < ITEM_BUFFER_MAX)
                items.push_back(item.Get());
            else
                engine::LogError("Item buffer overflow for category {}. Some items may be missing in the list.",
                                 engine::NameOf(category));
        }
    }
    // Here the category of each item decides, not that of its group, so a townsfolk item appears
    // beside the others of its kind.
    if (const CategorySO* townsfolk = catalogue.GetCategory(Category::NPC))
        for (const engine::Ref<ItemBaseSO>& item : townsfolk->DressupItems())
            if (isWanted(item) && CategoryExtensions::IsSameSubcategory(item->GetCategory(), category) &&
                items.size() < ITEM_BUFFER_MAX)
                items.push_back(item.Get());
    return items;
}

bool CustomizationController::IsItemUnlocked(const ItemBaseSO& item, Category category) const
{
    // The order matters: the cheat overrides all else, and the eyeshadow test must precede the
    // last line, which would accept a variant whose ID is among the unlocked ones.
    if (*CheatShowAllStylingItems::showAllItems)
        return true;
    // A worn eyeshadow variant counts as found, but fits only one eye shape: its selector is offered instead.
    if (CategoriesSettingsManager::GetCategoriesSettings().TryGetCustomEyeShadow(item))
        return false;
    // One of four reasons is enough: the item belongs to a collection, is offered from the start,
    // was found earlier, or is asked for under NPC.
    return !item.Data().collection.empty() || item.Data().IncludeInCustomization ||
           unlockedItems.Contains(item.GetItemID()) || category == Category::NPC;
}

bool CustomizationController::HasItemsInCategory(Category category) const
{
    return std::ranges::any_of(GetDressupItemsArray(category),
                               [&](const ItemBaseSO* item) { return IsItemUnlocked(*item, category); });
}

void CustomizationController::ShowItems(Category category)
{
    // Each cell takes the current cellSize, so InitUI has to run before this. Sorting waits until
    // all cells are in.
    infiniteScrollView->Clear();
    for (ItemBaseSO* item : GetDressupItemsArray(category))
        if ((showMannequinParts || !item->Data().isMannequinPart) && IsItemUnlocked(*item, category))
            infiniteScrollView->Add(InfiniteCellData(cellSize, item));
    infiniteScrollView->SortItems();
    infiniteScrollView->PlayScaleInAnimation();
}

} // namespace VidorudIvode
