/*
 * Runs the bar of category buttons: it lets them work out their offers for an avatar, sizes the
 * bar to those that stay visible, and opens a category with fallbacks. Init has to come before
 * OpenCategory, because the buttons get their avatar and their lists there. The buttons themselves
 * decide whether they can open and fill the animation panel.
 */
#include "game/people/poses/CategoriesController.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/UiRect.h"
#include "game/people/poses/AnimationPanel.h"
#include "game/people/poses/CategoryButtonBase.h"

#include <algorithm>
#include <array>

using engine::Vec2;

namespace InfluencerMode {

constexpr std::array itemAnimationsCategories{CategoryType::ItemLeft, CategoryType::ItemRight, CategoryType::BothArms};

void CategoriesController::Fields(engine::FieldVisitor& f)
{
    f("categories", categories);
    f("categoryHeight", categoryHeight);
    f("offset", offset);
    f("contentRectTransform", contentRectTransform);
    f("animationsController", animationsController);
    f("orientationMode", orientationMode);
}

bool CategoriesController::IsItemCategory(CategoryType type)
{
    return std::ranges::count(itemAnimationsCategories, type) > 0;
}

int CategoriesController::ActiveCategoriesCount() const
{
    return static_cast<int>(
        std::ranges::count_if(categories, [](const auto& button) { return button->GetObject().IsActiveItself(); }));
}

void CategoriesController::Init(VidorudIvode::SavableAvatar& avatar)
{
    for (const auto& button : categories)
        button->TryInitCategory(avatar, *this);
    // Comes after the loop, because the length depends on which buttons have just shown or hidden
    // themselves.
    UpdateContentSize();
}

/// A horizontal bar keeps its centre, a vertical one its lower edge.
void CategoriesController::UpdateContentSize()
{
    if (!contentRectTransform)
        return;
    engine::UiRect& rect = *contentRectTransform;
    // VerticalA counts all active buttons, the other two modes two fewer: with 6 active ones the
    // length is offset plus 4 times categoryHeight.
    const int counted = ActiveCategoriesCount() - (orientationMode == CategoriesControllerMode::VerticalA ? 0 : 2);
    const float length = offset + categoryHeight * static_cast<float>(counted);
    const bool isHorizontal = orientationMode == CategoriesControllerMode::Horizontal;
    const Vec2 old = rect.SizeDelta();
    const Vec2 size = isHorizontal ? Vec2(length, old.y) : Vec2(old.x, length);
    // The shift is the growth times the pivot's distance from the fixed point. A horizontal bar
    // with its pivot at 0.5 does not move; a vertical one that grows by 100 at a pivot of 0.5
    // moves by 50.
    rect.SetPosition(rect.Position() + (size - old) * (rect.Pivot() - Vec2(0.5f, 0)));
    rect.SetSizeDelta(size);
}

void CategoriesController::OpenCategory(CategoryType type, bool onHandsSwitch)
{
    if (TryOpenAny(std::array{type}, onHandsSwitch))
        return;
    // For an item category, the first item button in the bar's order that has animations is taken.
    // If the emotes have none either, nothing opens.
    if (!IsItemCategory(type) || !TryOpenAny(itemAnimationsCategories, onHandsSwitch))
        TryOpenAny(std::array{CategoryType::Emote}, onHandsSwitch);
}

bool CategoriesController::TryOpenAny(std::span<const CategoryType> types, bool onHandsSwitch)
{
    // TryOpenCategory changes the panel, so it must run only after the type has matched, and
    // any_of ends the search at the first button that opens.
    return std::ranges::any_of(categories, [&](const auto& button) {
        return std::ranges::count(types, button->GetCategoryType()) > 0 && button->TryOpenCategory(onHandsSwitch);
    });
}

void CategoriesController::ToggleSelectedCategories()
{
    for (const auto& button : categories)
        button->ToggleIndicators();
}

void CategoriesController::ResetSelectedCategories()
{
    for (const auto& button : categories)
        button->UpdateCategoryButtonState(false);
}

void CategoriesController::EnablePanel(bool animated)
{
    ShowButtons(categories, animated);
    GetObject().SetActive(true);
}

void CategoriesController::HidePanel(bool)
{
    HideButtons(categories);
    GetObject().SetActive(false);
}

} // namespace InfluencerMode
