/*
 * Holds the two kinds of button that choose what the catalogue shows: room tabs, and the
 * categories of the open room. A click on either goes to HomeCustomizationUIController. Highlights
 * are not set by the click itself but come back through SetSelected and SetMarked, called by
 * CategoriesController. Category buttons are pooled, so SetCategory must replace all that an
 * earlier use left behind.
 */
#include "game/home/catalogue/CategoryButtons.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/home/catalogue/CategoriesController.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"

using engine::Tween;

namespace VidorudIvode::HomeCustomization {

namespace {

constexpr engine::Color SELECTED_COLOR{1, 214 / 255.0f, 138 / 255.0f, 1}; // many icons are white
constexpr engine::Color UNSELECTED_COLOR{180 / 255.0f, 134 / 255.0f, 209 / 255.0f, 1};
constexpr float kPopInSeconds = 0.3f;

} // namespace

// Room tabs

void DecorCategorySelection::Fields(engine::FieldVisitor& f)
{
    f("subcategories", subcategories);
    f("roomType", roomType);
    f("frame", frame);
    f("showSubcategories", showSubcategories);
    f("selectedFrame", selectedFrame);
}

void DecorCategorySelection::Created()
{
    Get<engine::Button>()->OnClick.Add(this, &DecorCategorySelection::OnButtonClick);
}

void DecorCategorySelection::OnButtonClick()
{
    // A tab stands for a whole room, so it passes None as the category.
    HomeCustomizationUIController::Instance()->OpenCategory(roomType, DecorCategory::None);
    // Runs after OpenCategory, so the jump to the start applies to the row as that call left it.
    CategoriesController::Instance()->ResetSubcategoriesPosition();
}

DecorCategory DecorCategorySelection::GetFirstDecorCategory() const
{
    // The first entry in the container's own order; None for a tab without categories.
    return subcategories.empty() ? DecorCategory::None : subcategories.begin()->first;
}

void DecorCategorySelection::SetSelected(bool selected)
{
    frame->SetColor(selected ? SELECTED_COLOR : UNSELECTED_COLOR);
    selectedFrame->SetActive(selected);
}

// Category buttons

void SubcategoryButton::Fields(engine::FieldVisitor& f)
{
    f("frame", frame);
    f("image", image);
    f.Shown("category", category);
}

void SubcategoryButton::Created() { Get<engine::Button>()->OnClick.Add(this, &SubcategoryButton::OnButtonClick); }

void SubcategoryButton::OnButtonClick() { HomeCustomizationUIController::Instance()->OpenCategory(roomType, category); }

void SubcategoryButton::SetCategory(DecorCategory newCategory, engine::Sprite* icon, RoomType room, float delay)
{
    category = newCategory;
    roomType = room;
    image->SetSprite(icon);
    GetObject().SetActive(true);
    // A reused button may still be popping in for the previous tab, and that tween would work
    // against the scale set next.
    Tween::CancelAll(GetObject());
    // The first button has no delay and shows at full size at once. The others start at zero width
    // and height, and the third, with a delay of 0.2, is full size after 0.5 seconds.
    GetTransform().SetLocalScale(delay == 0 ? engine::Vec3{1, 1, 1} : engine::Vec3{0, 0, 1});
    if (delay != 0)
        Tween::Scale(*this, {1, 1, 1}, kPopInSeconds).Ease(engine::Ease::OutBack).Delay(delay);
}

void SubcategoryButton::SetMarked(bool marked) { frame->SetActive(marked); }

// Measures the image, not the button's own rectangle. CenterSelectedSubcategory takes the
// template's value for all buttons, so they should be equally wide.
float SubcategoryButton::Width() const { return image->Get<engine::UiRect>()->SizeDelta().x; }

} // namespace VidorudIvode::HomeCustomization
