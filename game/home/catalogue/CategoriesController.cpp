/*
 * Keeps the catalogue's category row in step with the open room tab. Opening a room looks up its
 * tab, sizes the item list, refills the row from a pool of buttons and marks the first category.
 * The pool only grows: buttons a tab does not need are switched off and reused later. Scroll jumps
 * turn off the row's elastic behaviour until the end of the frame.
 */
#include "game/home/catalogue/CategoriesController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiLayout.h"
#include "engine/ui/UiRect.h"
#include "game/home/catalogue/DecorItemSO.h"

#include <algorithm>

using engine::Ref;
using engine::UiRect;

namespace VidorudIvode::HomeCustomization {

namespace {

// Each button starts this much after the one before it: 0, 0.1, 0.2 seconds and so on.
constexpr float kPopInStagger = 0.1f;
constexpr float kBackgroundBelowScreen = -70; // hides its rounded corners

// SetTop and SetBottom move one edge and write the other three back unchanged.
void SetTop(UiRect& rect, float offset) { rect.SetOffsets(rect.OffsetMin(), {rect.OffsetMax().x, offset}); }
void SetBottom(UiRect& rect, float offset) { rect.SetOffsets({rect.OffsetMin().x, offset}, rect.OffsetMax()); }

} // namespace

void CategoriesController::Fields(engine::FieldVisitor& f)
{
    f("allRoomCategories", allRoomCategories);
    f("categoryButtonPrefab", categoryButtonPrefab);
    f("subcategoriesSelection", subcategoriesSelection);
    f("subcategoriesScrollRect", subcategoriesScrollRect);
    f("itemsScrollView", itemsScrollView);
    f("viewport", viewport);
    f("innerBackground", innerBackground);
}

void CategoriesController::Created()
{
    MonoSingleton::Created();
    // The template is itself the first button in the row, so the pool is not empty and copies are
    // needed only from the second category on.
    categoryButtonsPool.push_back(categoryButtonPrefab);
}

// Tabs and the category row

DecorCategorySelection* CategoriesController::FindTab(RoomType room) const
{
    // The first tab with the room wins; with none, the result is null.
    const auto tab = std::ranges::find(allRoomCategories, room, &DecorCategorySelection::GetRoomType);
    return tab == allRoomCategories.end() ? nullptr : tab->Get();
}

DecorCategory CategoriesController::GetFirstRoomCategory(RoomType room) const
{
    const DecorCategorySelection* tab = FindTab(room);
    return tab ? tab->GetFirstDecorCategory() : DecorCategory::None;
}

bool CategoriesController::HasPageFor(const DecorItemSO& entry) const
{
    // Each page is tested together with its tab's room, so an entry listed under the same category
    // of another room does not count.
    return std::ranges::any_of(allRoomCategories, [&](const Ref<DecorCategorySelection>& tab) {
        return std::ranges::any_of(tab->GetSubcategories(), [&](const auto& page) {
            return entry.IsListedUnder(tab->GetRoomType(), page.first);
        });
    });
}

void CategoriesController::OpenRoomType(RoomType room)
{
    const DecorCategorySelection* open = FindTab(room);
    // For a room without a tab, the row and the highlighted tab stay as they were.
    if (!open)
        return;
    ShowCategoriesSelection(*open);
    for (const Ref<DecorCategorySelection>& tab : allRoomCategories)
        tab->SetSelected(tab == open);
}

void CategoriesController::ShowCategoriesSelection(const DecorCategorySelection& tab)
{
    tab.ShowsSubcategories() ? MinimizeItemsScrollView() : MaximizeItemsScrollView();
    // With 3 buttons in the pool and 5 categories, two copies are made next to the template. A
    // later tab with 2 categories makes none and leaves three buttons switched off.
    while (categoryButtonsPool.size() < tab.GetSubcategories().size())
        categoryButtonsPool.emplace_back(
            engine::Copy(*categoryButtonPrefab, categoryButtonPrefab->GetObject().Parent()));

    // Counts the buttons filled so far, which gives both the pool index and the pop-in delay. The
    // loop after it switches off the rest.
    size_t used = 0;
    for (const auto& [category, icon] : tab.GetSubcategories()) {
        const float delay = static_cast<float>(used) * kPopInStagger;
        categoryButtonsPool[used++]->SetCategory(category, icon.Get(), tab.GetRoomType(), delay);
    }
    for (; used < categoryButtonsPool.size(); ++used)
        categoryButtonsPool[used]->GetObject().SetActive(false);
    // Comes after the refill, because it finds the button by the category just assigned.
    OpenDecorCategory(tab.GetFirstDecorCategory());
    subcategoriesSelection->SetActive(tab.ShowsSubcategories());
}

void CategoriesController::OpenDecorCategory(DecorCategory category)
{
    // Switched-off buttons keep their last category, but the filled ones come first in the pool,
    // so the search meets them first. If no button has the category, the marks stay as they are.
    const auto open = std::ranges::find(categoryButtonsPool, category, &SubcategoryButton::Category);
    if (open != categoryButtonsPool.end())
        for (const Ref<SubcategoryButton>& button : categoryButtonsPool)
            button->SetMarked(button == *open);
}

void CategoriesController::CenterSelectedSubcategory(DecorCategory category)
{
    const auto place = std::ranges::find(categoryButtonsPool, category, &SubcategoryButton::Category);
    // The number of buttons to the left. For the third button it is 2, so with a width of 100 the
    // row moves to -2 * (60 + 100) = -320.
    const auto before = static_cast<float>(place - categoryButtonsPool.begin());
    JumpTo(-before * (SUBCATEGORIES_SPACING + categoryButtonPrefab->Width()));
}

void CategoriesController::JumpTo(float x)
{
    engine::UiLayout::Force(subcategoriesScrollRect->GetObject()); // the row may just have been refilled
    // Without inertia and with clamped ends, the row does not glide on or spring past its ends
    // after the jump.
    subcategoriesScrollRect->SetInertia(false);
    subcategoriesScrollRect->SetEnds(engine::ScrollEnds::Clamped);
    subcategoriesScrollRect->Content()->SetPosition({x, 0});
    StartRoutine(RestoreElasticRow());
}

engine::Routine CategoriesController::RestoreElasticRow()
{
    // Waits so that the jump is over before the row gets its inertia and elastic ends back.
    co_await engine::EndOfFrame();
    subcategoriesScrollRect->SetInertia(true);
    subcategoriesScrollRect->SetEnds(engine::ScrollEnds::Elastic);
}

// The size of the item list

void CategoriesController::MinimizeItemsScrollView()
{
    SetTop(*itemsScrollView, SCROLL_VIEW_TOP);
    SetTop(*innerBackground, SCROLL_VIEW_TOP);
    SetBottom(*innerBackground, INNER_BACKGROUND_OFFSET_MIN);
    SetBottom(*viewport, INNER_BACKGROUND_OFFSET_MIN);
}

void CategoriesController::MaximizeItemsScrollView()
{
    // A list whose top offset is already 0 is left alone.
    if (itemsScrollView->OffsetMax().y == 0)
        return;
    SetBottom(*innerBackground, kBackgroundBelowScreen);
    SetBottom(*viewport, 0);
}

} // namespace VidorudIvode::HomeCustomization
