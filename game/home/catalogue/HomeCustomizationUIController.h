#pragma once

#include "engine/assets/Checked.h"
#include "engine/core/Vec.h"
#include "game/core/MonoSingleton.h"
#include "game/home/Forward.h"
#include "game/home/paint/RoomSurfaceProperties.h"
#include "game/items/Forward.h"

namespace engine {
class UiRect;
}
namespace VidorudIvode {
class VerticalGridInfiniteScrollView;
}

namespace VidorudIvode::HomeCustomization {

/// The catalogue panel: lists the entries of a room and category, follows the selection in the room,
/// and finds entries for everyone else. Item ids are template names.
class HomeCustomizationUIController final : public MonoSingleton<HomeCustomizationUIController>,
                                            public engine::Checked {
public:
    void ShowCustomizationElements() { SetElements(true); }
    void HideCustomizationElements() { SetElements(false); }

    void ReloadCategories();
    /// None opens the room's first category.
    void OpenCategory(RoomType room, DecorCategory category);
    void OpenSubcategory(DecorCategory category);
    RoomType CurrentRoomType() const { return currentRoomType; }
    DecorCategory CurrentCategory() const { return currentCategory; }

    VerticalGridInfiniteScrollView& InfiniteScrollView() const { return *infiniteScrollView; }
    engine::Vec2 CellSize() const { return cellSize; }
    void EnableScrollRect();
    void DisableScrollRect();
    void EnableColorSelection();
    void DisableColorSelection();

    DecorItemSO* SearchForItemSOById(std::string_view id) const;
    RoomSurfaceProperties* SearchForSurfacePropertiesByType(TexturePattern pattern, DecorCategory category,
                                                            std::string_view paletteID) const;

    /// Opens the item's category if the list does not hold it, marks its cell, and shows its colours.
    void SelectItem(std::string_view id, bool scrollToItem, ColorPalette* palette);
    void DeselectItem();
    bool IsItemSelected(const DecorItem& cell) const;
    void UpdateSelectedItemsIconsColor(ColorPalette& palette);
    /// Refreshes the remaining-copies badges.
    void UpdateItemLimitCountIndicator();

    /// Entries that no page shows.
    std::vector<std::string> FindFaults() const override;
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    static constexpr int COLUMN_COUNT = 2;
    static constexpr float SPACING_WIDTH_PERCENTAGE = 0.075f;
    static constexpr std::string_view DRAGGABLE_PAINT_ID = "DraggablePaint";

    void SetElements(bool decorating);
    void InitUI();
    void ResetUI();
    void ShowItems();
    bool OpenCategoryOf(std::string_view id);
    std::vector<DecorItemSO*> ListedEntries() const;
    void MarkSelected(std::string_view prefabName);

    engine::Ref<DecorCategoriesSO> categoriesData;
    engine::Ref<ColorsController> colorsController;
    std::vector<engine::Ref<engine::Object>> customizationElements;
    std::vector<engine::Ref<engine::Object>> playModeElements;
    engine::Ref<engine::Object> customizationOpenButton;
    engine::Ref<engine::Object> colorsSelectionScrollView;
    engine::Ref<engine::UiRect> contentRectTransform; // its width sizes the cells
    engine::Ref<VerticalGridInfiniteScrollView> infiniteScrollView;
    engine::Vec2 cellSize{360, 370}; // only its aspect ratio lasts

    std::string selectedPrefabName; // not a cell: those are recycled
    bool initialized = false;
    RoomType currentRoomType = RoomType::WallsFloors;
    DecorCategory currentCategory = DecorCategory::None;
};

} // namespace VidorudIvode::HomeCustomization
