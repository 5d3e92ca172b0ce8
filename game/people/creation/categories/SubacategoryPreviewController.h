#pragma once

#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"
#include "game/people/creation/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <vector>

namespace VidorudIvode {

/// Opens one category of the selected tab.
class SubcategoryButton final : public engine::Component {
public:
    /// Shows the button; with a delay it pops in.
    void SetCategory(Category newCategory, engine::Sprite* sprite, bool openCategory, float delay);
    void OpenCategory();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    Category category = Category::NPC;
    engine::Ref<engine::Button> btn;
    engine::Ref<engine::UiImage> frame; // shown while its category is open
    engine::Ref<engine::UiImage> image;
};

/// The row of category buttons above the item grid, and the room that row and colour area leave to the grid.
class SubacategoryPreviewController final : public engine::Component {
public:
    using Subcategories = engine::Dictionary<Category, engine::Ref<engine::Sprite>>; // with the buttons' icons

    /// Lists the categories that have items on offer, and opens the first.
    void ShowCategoriesSelection(const Subcategories& subcategories, bool showSubcategories);
    /// Makes room for the row and the colour area.
    void MinimizeItemsScrollView();
    /// Takes the room of the colour area and, with `changeScrollViewPos`, that of the row.
    void MaximizeItemsScrollView(bool changeScrollViewPos);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    SubcategoryButton& ButtonAt(size_t index);

    engine::Ref<SubcategoryButton> subcategoryButton; // the template, and the first of the pool
    std::vector<engine::Ref<SubcategoryButton>> categoryButtonsPool;
    engine::Ref<engine::UiRect> subcategoriesSelection;
    engine::Ref<engine::UiRect> itemsScrollView;
    engine::Ref<engine::UiRect> viewport;
    engine::Ref<engine::UiRect> innerBackground;
};

} // namespace VidorudIvode
