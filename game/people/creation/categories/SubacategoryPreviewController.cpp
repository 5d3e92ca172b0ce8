/*
 * Fills the row of category buttons for a tab and resizes the item grid around that row and the
 * colour area. Showing a tab hides the pooled buttons, sets the grid's edges, then sets up a
 * button for each category with items and opens the first. Opening goes through the button, which
 * moves the frame highlight and passes the category to CustomizationController.
 */
#include "game/people/creation/categories/SubacategoryPreviewController.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Object.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/people/creation/CustomizationController.h"

#include <cmath>

using engine::Tween;
using engine::UiRect;

namespace VidorudIvode {

namespace {

constexpr float INNER_BACKGROUND_OFFSET_MAX = 235; // the height of the row
constexpr float INNER_BACKGROUND_OFFSET_MIN = 356; // the height of the colour area
constexpr float OUTLINE_WIDTH = 3;
constexpr float kOffScreen = 70; // hides the background's rounded corners
constexpr float kPopInSeconds = 0.3f;
constexpr float kPopInStagger = 0.1f;

engine::PerRun<engine::Ref<SubcategoryButton>> selectedSubcategory;

// Only the vertical offset changes. A negative top offset and a positive bottom offset both shrink
// the rectangle.
void SetTop(UiRect& rect, float offset) { rect.SetOffsets(rect.OffsetMin(), {rect.OffsetMax().x, offset}); }
void SetBottom(UiRect& rect, float offset) { rect.SetOffsets({rect.OffsetMin().x, offset}, rect.OffsetMax()); }

} // namespace

void SubcategoryButton::Fields(engine::FieldVisitor& f)
{
    f("btn", btn);
    f("frame", frame);
    f("image", image);
    f.Shown("category", category);
}

void SubcategoryButton::Validate() { btn = Get<engine::Button>(); }

void SubcategoryButton::Created() { btn->OnClick.Add(this, &SubcategoryButton::OpenCategory); }

void SubcategoryButton::SetCategory(Category newCategory, engine::Sprite* sprite, bool openCategory, float delay)
{
    category = newCategory;
    frame->GetObject().SetActive(openCategory);
    image->SetSprite(sprite);
    GetObject().SetActive(true);

    // A pooled button may still be popping in from an earlier tab, and that tween would go on
    // changing the scale set below.
    Tween::CancelAll(GetObject());
    GetTransform().SetLocalScale(delay > 0 ? engine::Vec3{0, 0, 1} : engine::Vec3{1, 1, 1});
    if (delay > 0)
        Tween::Scale(*this, {1, 1, 1}, kPopInSeconds).Ease(engine::Ease::OutBack).Delay(delay);
    if (openCategory)
        OpenCategory();
}

void SubcategoryButton::OpenCategory()
{
    // The old frame goes off first and the new one on last, so opening the same button again
    // leaves its frame lit.
    if (*selectedSubcategory)
        (*selectedSubcategory)->frame->GetObject().SetActive(false);
    *selectedSubcategory = this;
    CustomizationController::Instance()->TryOpenCategory(category);
    frame->GetObject().SetActive(true);
}

void SubacategoryPreviewController::Fields(engine::FieldVisitor& f)
{
    f("subcategoryButton", subcategoryButton);
    f("subcategoriesSelection", subcategoriesSelection);
    f("itemsScrollView", itemsScrollView);
    f("viewport", viewport);
    f("innerBackground", innerBackground);
}

void SubacategoryPreviewController::Created() { categoryButtonsPool = {subcategoryButton}; }

SubcategoryButton& SubacategoryPreviewController::ButtonAt(size_t index)
{
    // The pool grows by one button at a time, so indices must be asked for in sequence, as the
    // `listed` counter does.
    if (index == categoryButtonsPool.size())
        categoryButtonsPool.emplace_back(engine::Copy(*subcategoryButton, subcategoryButton->GetObject().Parent()));
    return *categoryButtonsPool[index];
}

void SubacategoryPreviewController::ShowCategoriesSelection(const Subcategories& subcategories, bool showSubcategories)
{
    for (const engine::Ref<SubcategoryButton>& button : categoryButtonsPool)
        button->GetObject().SetActive(false);
    if (showSubcategories)
        MinimizeItemsScrollView();
    else
        MaximizeItemsScrollView(true);

    size_t listed = 0;
    for (const auto& [category, icon] : subcategories)
        if (CustomizationController::Instance()->HasItemsInCategory(category)) {
            // Skipped categories do not count, so the delays have no gaps: the first button stands
            // there at once, and the third starts after 2 * 0.1 = 0.2 seconds.
            ButtonAt(listed).SetCategory(category, icon.Get(), listed == 0, static_cast<float>(listed) * kPopInStagger);
            ++listed;
        }
    // Hides the row only. Its buttons were still set up above, since the first one has to open its
    // category either way.
    subcategoriesSelection->GetObject().SetActive(showSubcategories);
}

void SubacategoryPreviewController::MinimizeItemsScrollView()
{
    SetTop(*itemsScrollView, -INNER_BACKGROUND_OFFSET_MAX);
    // Gives 3 - 235 = -232, so the background reaches 3 units above the grid and its outline stays
    // visible.
    SetTop(*innerBackground, OUTLINE_WIDTH - INNER_BACKGROUND_OFFSET_MAX);
    SetBottom(*innerBackground, INNER_BACKGROUND_OFFSET_MIN);
    SetBottom(*viewport, INNER_BACKGROUND_OFFSET_MIN);
}

void SubacategoryPreviewController::MaximizeItemsScrollView(bool changeScrollViewPos)
{
    // A top offset of about 0 means that the grid has taken the full room already. After
    // MinimizeItemsScrollView it is -235, and the method goes on.
    if (std::abs(itemsScrollView->OffsetMax().y) < 1)
        return;
    if (changeScrollViewPos)
        SetTop(*itemsScrollView, 0);
    // With the row gone the top lies at 3 + 70 = 73, beyond the edge; with the row kept it stays
    // at -232.
    SetTop(*innerBackground, OUTLINE_WIDTH + (changeScrollViewPos ? kOffScreen : -INNER_BACKGROUND_OFFSET_MAX));
    SetBottom(*innerBackground, -kOffScreen);
    SetBottom(*viewport, 0);
}

} // namespace VidorudIvode
