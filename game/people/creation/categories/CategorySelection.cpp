/*
 * Runs the category tabs, one of which at a time holds the selection, in a per-run reference that
 * the tabs share. A click hands the tab's categories to the preview controller, which lists them
 * and opens the first, and then moves the highlight. Each tab also shows or hides itself when the
 * avatar's age group changes.
 */
#include "game/people/creation/categories/CategorySelection.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/core/names/AvatarEnums.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/creation/categories/SubacategoryPreviewController.h"
#include "game/people/outfits/AttachmentsHandler.h"

namespace VidorudIvode {

namespace {

constexpr engine::Color SELECTED_COLOR = engine::kWhite;
constexpr engine::Color UNSELECTED_COLOR{180 / 255.0f, 134 / 255.0f, 209 / 255.0f, 1};

engine::PerRun<engine::Ref<CategorySelection>> selectedCategory;

} // namespace

void CategorySelection::Fields(engine::FieldVisitor& f)
{
    f("subcategories", subcategories);
    f("frame", frame);
    f("button", button);
    f("showSubcategories", showSubcategories);
    f("selectedFrame", selectedFrame);
    f("categoriesController", categoriesController);
    f("avatarAgeCategory", avatarAgeCategory);
}

void CategorySelection::Validate()
{
    if (!button)
        button = Get<engine::Button>();
}

void CategorySelection::Created()
{
    if (!categoriesController)
        categoriesController = GetInParents<SubacategoryPreviewController>();
    button->OnClick.Add(this, &CategorySelection::SelectCategory);
    ShowSelected(false);
    // The tab that holds Body takes the highlight at creation, without listing its categories or
    // opening one.
    if (subcategories.Contains(Category::Body))
        TakeSelection();
}

void CategorySelection::Started()
{
    AvatarHeightController& height = *AvatarHeightController::Instance();
    height.OnAttachmentHandlerSwap.Add(this, &CategorySelection::ShowForAge);
    // The subscription only covers later swaps, so the present age is applied once by hand.
    ShowForAge(height.GetAttachmentsHandler(), height.CurrentAgeCategory());
}

void CategorySelection::ShowForAge(AttachmentsHandler&, AvatarAgeCategory age)
{
    GetObject().SetActive(Share(avatarAgeCategory, age));
}

void CategorySelection::SelectCategory()
{
    if (*selectedCategory != this)
        SetSelectedCategory();
}

void CategorySelection::SetSelectedCategory()
{
    categoriesController->ShowCategoriesSelection(subcategories, showSubcategories);
    TakeSelection();
}

void CategorySelection::TakeSelection()
{
    // The old tab is dimmed before the new one is lit. When this tab is selected already, it is
    // dimmed and lit again, and so ends up lit.
    if (*selectedCategory)
        (*selectedCategory)->ShowSelected(false);
    *selectedCategory = this;
    ShowSelected(true);
}

void CategorySelection::ShowSelected(bool selected)
{
    frame->SetColor(selected ? SELECTED_COLOR : UNSELECTED_COLOR);
    selectedFrame->SetActive(selected);
}

} // namespace VidorudIvode
