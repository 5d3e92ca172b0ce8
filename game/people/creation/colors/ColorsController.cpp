/*
 * Offers the palettes that suit an item as a row of buttons and applies the one that is tapped.
 * The buttons come from a pool that grows when an item has more palettes than any before it and is
 * never shrunk. One checkmark object is shared by all of them and moves to the button of the
 * chosen palette. A tap colours the worn item first, then brings the checkmark, the selected tab
 * and the slider into line with it.
 */
#include "game/people/creation/colors/ColorsController.h"

#include "engine/core/Lists.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/core/MonoSingleton.h"
#include "game/devtools/cheats/StylingCheats.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/creation/cells/DressUpItem.h"
#include "game/people/creation/colors/ColorSlider.h"
#include "game/people/creation/colors/ColorTabsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/colors/ColorPalette.h"
#include "game/people/outfits/colors/PalettesManager.h"

#include <algorithm>
#include <vector>

using engine::Ref;

namespace VidorudIvode {

namespace {

/// The item's own list where it has one, else its category's. Hair gets both.
std::vector<ColorPalette*> PalettesFor(const ItemBaseSO& item)
{
    std::vector<ColorPalette*> palettes;
    const auto offer = [&](ColorPalette* palette) {
        if (palette)
            engine::AddOnce(palettes, palette);
    };
    // The cheat skips the item's own list, which leaves the result empty and so brings in the
    // whole category's. Without it, a hair item with palettes A and B in a category with B and C
    // gets A, B, C; any other item gets just A and B.
    if (!*CheatShowAllStylingPalettes::ShowAllPalettes)
        for (const Ref<ColorPalette>& palette : item.Data().availablePalettes)
            offer(palette.Get());
    if (palettes.empty() || CategoryExtensions::IsHairCategory(item.GetCategory()))
        std::ranges::for_each(PalettesManager::GetAllColorPalettes(item.GetCategory()), offer);
    return palettes;
}

} // namespace

void ColorButton::Fields(engine::FieldVisitor& f)
{
    f("image", image);
    f("Button", button);
    f.Shown("ColorPalette", colorPalette);
}

void ColorButton::Validate()
{
    if (!image)
        image = Get<engine::UiImage>();
    button = Get<engine::Button>();
}

void ColorButton::Created()
{
    button->OnClick.Add(this, [this] { ColorsController::Instance()->OnColorButtonClick(*this); });
}

void ColorButton::SetColors(ColorPalette& palette)
{
    colorPalette = palette;
    image->SetMaterial(palette.BaseColor().get());
}

void ColorsController::Fields(engine::FieldVisitor& f)
{
    f("colorButton", colorButton);
    f("checkmark", checkmark);
}

void ColorsController::Created()
{
    MonoSingleton::Created();
    // The template has to be in the pool from the start. Otherwise index 0 would make a copy, and
    // the template itself would never be coloured or hidden.
    colorButtonsPool = {colorButton};
}

ColorButton& ColorsController::ButtonAt(size_t index)
{
    // Adds a single button at most, so callers must go through the indices in order from 0.
    if (index == colorButtonsPool.size()) {
        checkmark->SetActive(false);
        checkmark->SetParent(&GetObject()); // or it might be copied along
        colorButtonsPool.emplace_back(engine::Copy(*colorButton, colorButton->GetObject().Parent()));
    }
    return *colorButtonsPool[index];
}

void ColorsController::TrySpawnColorButtons(const ItemBaseSO& item)
{
    const std::vector<ColorPalette*> palettes = PalettesFor(item);
    if (palettes.empty())
        return;
    for (size_t i = 0; i < palettes.size(); ++i)
        ButtonAt(i).SetColors(*palettes[i]);
    // With five buttons in the pool and three palettes, the last two are hidden and kept for a
    // later item.
    for (size_t i = 0; i < colorButtonsPool.size(); ++i)
        colorButtonsPool[i]->GetObject().SetActive(i < palettes.size());
}

void ColorsController::SetCheckmark(ColorButton& button)
{
    checkmark->SetParent(&button.GetObject(), engine::Object::Place::KeepLocal);
    // Clears the local offset, so that the mark sits alike on every button.
    checkmark->GetTransform().SetLocal({}, {}, {1, 1, 1});
    checkmark->SetActive(true);
}

void ColorsController::TrySetCheckmark(const ColorPalette& palette)
{
    const auto match = std::ranges::find_if(colorButtonsPool, [&](const Ref<ColorButton>& button) {
        // Compared by name, so another palette object with the same name also matches. Without a
        // match the mark stays where it is.
        return button->GetColorPalette() && button->GetColorPalette()->Name() == palette.Name();
    });
    if (match != colorButtonsPool.end())
        SetCheckmark(**match);
}

void ColorsController::OnColorButtonClick(ColorButton& button)
{
    const CustomizationController& screen = *CustomizationController::Instance();
    const ColorPalette& palette = *button.GetColorPalette();
    // Comes before the slider update, which looks up the palette in the worn record.
    screen.GetAttachmentsHandler().SetColor(&palette, screen.CurrentCategory(), true);
    SetCheckmark(button);
    ColorTabsController::Instance()->SelectedColorTab().SetMaterial(palette.BaseColor());

    ColorSlider& slider = *ColorSlider::Instance();
    if (!palette.IsGradient()) {
        slider.TryUpdateSlider(screen.CurrentCategory(), false);
        return;
    }
    // A gradient has no shade to slide. The slider's own path, which would recolour the icon, is
    // not taken, so the cell is updated here; the rest of the colour area stays open.
    slider.DisableSlider();
    if (DressUpItem* cell = slider.GetDressUpItem())
        cell->UpdateSelectedItemIconColor(palette.BaseColor(), palette.Highlight());
}

} // namespace VidorudIvode
