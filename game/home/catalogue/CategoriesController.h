#pragma once

#include "game/core/MonoSingleton.h"
#include "game/home/Forward.h"
#include "game/home/catalogue/CategoryButtons.h"

namespace engine {
class ScrollView;
class UiRect;
} // namespace engine

namespace VidorudIvode::HomeCustomization {

/// Highlights the open room tab, fills the category row for it, and sizes the item list.
class CategoriesController final : public MonoSingleton<CategoriesController> {
public:
    /// None when no tab has that room.
    DecorCategory GetFirstRoomCategory(RoomType room) const;
    /// Whether any tab has a page that lists the entry.
    bool HasPageFor(const DecorItemSO& entry) const;
    void OpenRoomType(RoomType room);
    /// Marks the category's button.
    void OpenDecorCategory(DecorCategory category);

    void CenterSelectedSubcategory(DecorCategory category);
    void ResetSubcategoriesPosition() { JumpTo(0); }

    /// Makes room for the colour row, and takes it back.
    void MinimizeItemsScrollView();
    void MaximizeItemsScrollView();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    static constexpr float SCROLL_VIEW_TOP = -223;
    static constexpr float INNER_BACKGROUND_OFFSET_MIN = 240;
    static constexpr float SUBCATEGORIES_SPACING = 60;

    DecorCategorySelection* FindTab(RoomType room) const;
    void ShowCategoriesSelection(const DecorCategorySelection& tab);
    void JumpTo(float x);
    engine::Routine RestoreElasticRow();

    std::vector<engine::Ref<DecorCategorySelection>> allRoomCategories;
    engine::Ref<SubcategoryButton> categoryButtonPrefab; // the first button, and the template of the others
    engine::Ref<engine::Object> subcategoriesSelection;
    engine::Ref<engine::ScrollView> subcategoriesScrollRect;
    engine::Ref<engine::UiRect> itemsScrollView;
    engine::Ref<engine::UiRect> viewport;
    engine::Ref<engine::UiRect> innerBackground;

    std::vector<engine::Ref<SubcategoryButton>> categoryButtonsPool;
};

} // namespace VidorudIvode::HomeCustomization
