/*
 * Fills the catalogue's two-column list with the entries of one room and category, and keeps the
 * list in step with the item selected in the room. Opening a room or category ends in
 * OpenSubcategory, which stores the category, hides the colours and lets ShowItems refill the list
 * from the stored room and category. SelectItem may take the same path first, so selecting an item
 * can change the page before its cell is marked. The mark is kept as a name and compared with each
 * live cell. Cell sizes are worked out once and again after ResetUI.
 */
#include "game/home/catalogue/HomeCustomizationUIController.h"

#include "engine/core/Log.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"
#include "game/core/Switches.h"
#include "game/home/HomeAreaManager.h"
#include "game/home/catalogue/CategoriesController.h"
#include "game/home/catalogue/ColorsController.h"
#include "game/home/catalogue/DecorCategoriesSO.h"
#include "game/home/catalogue/DecorItem.h"
#include "game/scenes/ScenesManagement.h"
#include "game/widgets/CustomDressUpSafeArea.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"

#include <cmath>
#include <utility>

namespace VidorudIvode::HomeCustomization {

namespace {

// An entry bound to certain scenes is also offered while no ScenesManagement exists; the null test
// must stay ahead of the scene query.
bool IsOfferedInActiveScene(const DecorItemSO& entry)
{
    return !entry.IsSceneSpecific || !ScenesManagement::Instance() ||
           ScenesManagement::IsActiveScene(entry.SpecificScenes);
}

} // namespace

void HomeCustomizationUIController::Fields(engine::FieldVisitor& f)
{
    f("categoriesData", categoriesData);
    f("colorsController", colorsController);
    f("customizationElements", customizationElements);
    f("playModeElements", playModeElements);
    f("customizationOpenButton", customizationOpenButton);
    f("colorsSelectionScrollView", colorsSelectionScrollView);
    f("contentRectTransform", contentRectTransform);
    f("InfiniteScrollView", infiniteScrollView);
    f("CellSize", cellSize);
    f.Shown("CurrentRoomType", currentRoomType);
    f.Shown("CurrentCategory", currentCategory);
}

void HomeCustomizationUIController::Created()
{
    MonoSingleton::Created();
    // A new safe area can change the width of the content, from which the cells are sized, so the
    // layout is worked out again.
    CustomDressUpSafeArea::OnSafeAreaApplied().Add(this, &HomeCustomizationUIController::ResetUI);
}

std::vector<std::string> HomeCustomizationUIController::FindFaults() const
{
    std::vector<std::string> faults;
    // Entries kept out of customization are no fault. Scene limits are not looked at here, unlike
    // in ShowItems.
    for (const DecorItemSO* entry : categoriesData->Entries())
        if (entry->IncludeInCustomization && !Get<CategoriesController>()->HasPageFor(*entry))
            faults.push_back(fmt::format("no page of the catalogue shows {}", entry->Name()));
    return faults;
}

// Layout

void HomeCustomizationUIController::SetElements(bool decorating)
{
    customizationOpenButton->SetActive(!decorating);
    SetShown(customizationElements, decorating);
    SetShown(playModeElements, !decorating);
}

void HomeCustomizationUIController::InitUI()
{
    // Runs once until ResetUI clears the flag, so reloading the categories does not size the cells
    // again.
    if (std::exchange(initialized, true))
        return;
    const float width = contentRectTransform->Size().x;
    // A width of 1000 gives gaps of 75 and a spacing of 25, so a cell is (1000 - 75 - 50) / 2 =
    // 437.5 wide.
    const float gaps = width * SPACING_WIDTH_PERCENTAGE, spacing = gaps / (COLUMN_COUNT + 1);
    const float cellWidth = (width - gaps - COLUMN_COUNT * spacing) / COLUMN_COUNT;
    // The new height keeps the old ratio: from 360 x 370, a width of 437.5 gives 437 x 449 after
    // truncation. Both parts are computed before the assignment, so the height still sees the old
    // width.
    cellSize = {std::trunc(cellWidth), std::trunc(cellSize.y * cellWidth / cellSize.x)};
    infiniteScrollView->SetSpacing(spacing);
    infiniteScrollView->SetColumnCount(COLUMN_COUNT);
    infiniteScrollView->UpdateCellsSize(cellSize);
    infiniteScrollView->Refresh();
}

void HomeCustomizationUIController::ResetUI()
{
    engine::LogInfo("Resetting UI");
    initialized = false;
    ReloadCategories();
}

void HomeCustomizationUIController::EnableScrollRect() { infiniteScrollView->ScrollRect().SetEnabled(true); }
void HomeCustomizationUIController::DisableScrollRect() { infiniteScrollView->ScrollRect().SetEnabled(false); }

void HomeCustomizationUIController::EnableColorSelection()
{
    CategoriesController::Instance()->MinimizeItemsScrollView();
    colorsSelectionScrollView->SetActive(true);
}

void HomeCustomizationUIController::DisableColorSelection()
{
    CategoriesController::Instance()->MaximizeItemsScrollView();
    colorsSelectionScrollView->SetActive(false);
}

// Rooms and categories

void HomeCustomizationUIController::ReloadCategories()
{
    // Sizing comes first because ShowItems copies cellSize into the data of each cell it adds.
    InitUI();
    CategoriesController& categories = *CategoriesController::Instance();
    if (currentCategory == DecorCategory::None)
        currentCategory = categories.GetFirstRoomCategory(currentRoomType);
    categories.OpenRoomType(currentRoomType);
    OpenSubcategory(currentCategory);
}

void HomeCustomizationUIController::OpenCategory(RoomType room, DecorCategory category)
{
    CategoriesController& categories = *CategoriesController::Instance();
    // None is resolved before the comparison below, so asking for the first category while it is
    // already open does nothing.
    if (category == DecorCategory::None)
        category = categories.GetFirstRoomCategory(room);
    // The exchange stores the new room and tells whether it changed. A changed room reopens the
    // page even when the category stays the same, since the list depends on both.
    if (std::exchange(currentRoomType, room) != room)
        categories.OpenRoomType(room);
    else if (category == currentCategory)
        return;
    OpenSubcategory(category);
}

void HomeCustomizationUIController::OpenSubcategory(DecorCategory category)
{
    CategoriesController::Instance()->OpenDecorCategory(category);
    // Must be set before ShowItems, which filters by it.
    currentCategory = category;
    DisableColorSelection();
    ShowItems();
}

void HomeCustomizationUIController::ShowItems()
{
    infiniteScrollView->Clear();
    // An entry has to pass three tests: included in customization, listed under the current room
    // and category, and offered in the active scene.
    for (DecorItemSO* entry : categoriesData->Entries())
        if (entry->IncludeInCustomization && entry->IsListedUnder(currentRoomType, currentCategory) &&
            IsOfferedInActiveScene(*entry))
            infiniteScrollView->Add(InfiniteCellData(cellSize, entry));
    infiniteScrollView->SortItems();
    infiniteScrollView->PlayScaleInAnimation();
}

// Lookups

DecorItemSO* HomeCustomizationUIController::SearchForItemSOById(std::string_view id) const
{
    const std::vector<DecorItemSO*> entries = categoriesData->Entries();
    const auto index = IndexOfItemId(entries, id);
    return index ? entries[*index] : nullptr;
}

RoomSurfaceProperties* HomeCustomizationUIController::SearchForSurfacePropertiesByType(TexturePattern pattern,
                                                                                       DecorCategory category,
                                                                                       std::string_view paletteID) const
{
    // The first match wins. A missing palette is reported for entries of the wanted category
    // before the pattern is compared, and the search goes on; null means that nothing matched.
    for (const DecorItemSO* entry : categoriesData->Entries()) {
        if (entry->Category != category)
            continue;
        RoomSurfaceProperties* look = entry->SurfaceProperties.Get();
        if (!look || !look->Palette)
            engine::LogWarning("Color palette for item {} is null", entry->PrefabName);
        else if (look->TexturePatternType == pattern && look->Palette->PaletteID() == paletteID)
            return look;
    }
    return nullptr;
}

// Follows the order of the sorted list, so an index into the result is also the position of the
// cell.
std::vector<DecorItemSO*> HomeCustomizationUIController::ListedEntries() const
{
    std::vector<DecorItemSO*> entries;
    for (const InfiniteCellData& data : infiniteScrollView->DataList())
        entries.push_back(data.ItemData<DecorItemSO>());
    return entries;
}

// Following the selection

/// False for an item that has no place in the tabs.
bool HomeCustomizationUIController::OpenCategoryOf(std::string_view id)
{
    const std::vector<DecorItemSO*> listed = ListedEntries();
    const DecorItemSO* entry = SearchForItemSOById(id);
    // True here means that no page change is needed: nothing is listed yet, the id is unknown, or
    // the entry is already on the page. SelectItem then looks for the id itself.
    if (listed.empty() || !entry || std::ranges::count(listed, entry) > 0)
        return true;
    if (entry->Room == RoomType::WallsFloors && entry->Category == DecorCategory::Item)
        return false;
    OpenCategory(entry->Room, entry->Category);
    CategoriesController::Instance()->CenterSelectedSubcategory(entry->Category);
    return true;
}

void HomeCustomizationUIController::SelectItem(std::string_view id, bool scrollToItem, ColorPalette* palette)
{
    // On these returns the present mark and colours stay as they are.
    if (id.empty() || id == DRAGGABLE_PAINT_ID || !OpenCategoryOf(id))
        return;
    // Read again, because OpenCategoryOf may have refilled the list.
    const std::vector<DecorItemSO*> listed = ListedEntries();
    const auto index = IndexOfItemId(listed, id);
    if (!index) { // the marks of the item selected before must not stay
        DeselectItem();
        return;
    }
    const DecorItemSO& entry = *listed[*index];
    // A single palette leaves nothing to choose, so the colours appear from two palettes on.
    const bool hasColors = palette && entry.ColorPalettes.size() > 1;
    hasColors ? EnableColorSelection() : DisableColorSelection();
    // Item numbers start at 1: index 0 scrolls to number 1. The colours are switched beforehand,
    // as that also minimizes or maximizes the items view.
    if (scrollToItem)
        infiniteScrollView->ScrollToItemNumber(static_cast<int>(*index) + 1);
    if (!entry.IsWallsOrFloorsItem())
        MarkSelected(entry.PrefabName);
    // Comes after MarkSelected, because recolouring picks its cells by the selected name.
    if (hasColors) {
        colorsController->UpdateColors(palette, entry.ColorPalettes);
        UpdateSelectedItemsIconsColor(*palette);
    }
}

void HomeCustomizationUIController::DeselectItem()
{
    MarkSelected({});
    DisableColorSelection();
}

// An empty name clears the selection. The name is stored before the live cells are told to update
// their indicators.
void HomeCustomizationUIController::MarkSelected(std::string_view prefabName)
{
    selectedPrefabName = prefabName;
    for (DecorItem* cell : infiniteScrollView->LiveCells<DecorItem>())
        cell->UpdateSelectedIndicator();
}

// The empty test keeps a cell without a name from counting as selected when nothing is.
bool HomeCustomizationUIController::IsItemSelected(const DecorItem& cell) const
{
    return !selectedPrefabName.empty() && cell.PrefabName() == selectedPrefabName;
}

void HomeCustomizationUIController::UpdateSelectedItemsIconsColor(ColorPalette& palette)
{
    for (DecorItem* cell : infiniteScrollView->LiveCells<DecorItem>())
        if (IsItemSelected(*cell))
            cell->UpdateIconColorPalette(palette);
}

void HomeCustomizationUIController::UpdateItemLimitCountIndicator()
{
    for (DecorItem* cell : infiniteScrollView->LiveCells<DecorItem>())
        cell->UpdateItemLimitText();
}

} // namespace VidorudIvode::HomeCustomization
