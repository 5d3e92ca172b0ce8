/*
 * Draws a row of colour buttons and applies the palette of the clicked one to the selected item.
 * Buttons and their slices are both pooled: a template is copied until there are enough, and the
 * surplus is hidden rather than destroyed. UpdateColors fills the row and marks the current
 * palette; a click recolours the item, passes the palette to the catalogue and moves the
 * checkmark. Created has to run before the row is filled, because it puts the template into the
 * pool as the first button.
 */
#include "game/home/catalogue/ColorsController.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/core/TransformExtensions.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/paint/ActionColorChange.h"
#include "game/items/ItemBase.h"

using engine::ImagePart;
using engine::Object;
using engine::Ref;

namespace VidorudIvode::HomeCustomization {

// One button

void ColorButton::Fields(engine::FieldVisitor& f)
{
    f("imagePrefab", imagePrefab);
    f("imagesPool", imagesPool);
    f.Shown("ColorPalette", colorPalette);
}

void ColorButton::SetColors(ColorPalette& palette)
{
    colorPalette = palette;
    const std::vector<engine::Color> colors = palette.GetValidColors();
    // The pool only grows. Going from four colours to two leaves two slices, which the loop below
    // hides.
    while (imagesPool.size() < colors.size())
        imagesPool.emplace_back(engine::Copy(*imagePrefab, &GetObject()));

    const auto count = static_cast<float>(colors.size());
    for (size_t i = 0; i < imagesPool.size(); ++i) {
        engine::UiImage& slice = *imagesPool[i];
        slice.GetObject().SetActive(i < colors.size());
        if (i >= colors.size())
            continue;
        slice.SetColor(colors[i]);
        if (colors.size() >= 3) { // each slice covers the ones before it, less one sector
            slice.SetPart(ImagePart::Radial);
            // With four colours the amounts are 1, 0.75, 0.5 and 0.25, so a quarter of each slice
            // stays visible. This relies on later slices being drawn over earlier ones.
            slice.SetAmount(1 - static_cast<float>(i) / count);
        } else { // two colours meet at the diagonal
            slice.SetPart(ImagePart::Corner, i % 2 == 1);
            // Two colours get half each, the second with the flag set for the other corner. A
            // single colour gets the amount 1 and fills the shape.
            slice.SetAmount(1 / count);
        }
    }
}

// The row

void ColorsController::Fields(engine::FieldVisitor& f)
{
    f("colorButton", colorButton);
    f("paletteSO", paletteSO);
    f("checkmark", checkmark);
}

void ColorsController::Created()
{
    MonoSingleton::Created();
    AddToPool(*colorButton);
}

void ColorsController::AddToPool(ColorButton& button)
{
    colorButtonsPool.emplace_back(button);
    // The handler outlives this call, so it captures a Ref of its own instead of the reference
    // parameter.
    button.Get<engine::Button>()->OnClick.Add(this, [this, clicked = Ref(button)] { OnColorButtonClick(*clicked); });
}

void ColorsController::UpdateColors(const ColorPalette* currentPalette, const Palettes& allPalettes)
{
    // Returning here leaves the row as it was, including buttons from an earlier item; hiding it
    // is up to the caller.
    if (allPalettes.size() <= 1)
        return;
    SpawnButtons(allPalettes);
    // SpawnButtons has just hidden the checkmark, so it stays hidden when the current palette is
    // not in the list.
    for (size_t i = 0; i < allPalettes.size(); ++i)
        if (allPalettes[i] == currentPalette)
            return SetCheckmark(*colorButtonsPool[i]);
}

void ColorsController::SpawnButtons(const Palettes& palettes)
{
    Object* row = colorButton->GetObject().Parent();
    checkmark->SetActive(false);
    checkmark->SetParent(row, Object::Place::KeepLocal); // it must not be copied with the first button
    while (colorButtonsPool.size() < palettes.size())
        AddToPool(engine::Copy(*colorButton, row));
    for (size_t i = 0; i < colorButtonsPool.size(); ++i) {
        // An empty palette slot hides its button but keeps its place, so button i still belongs to
        // palette i, as UpdateColors expects.
        const bool isUsed = i < palettes.size() && palettes[i];
        colorButtonsPool[i]->GetObject().SetActive(isUsed);
        if (isUsed)
            colorButtonsPool[i]->SetColors(*palettes[i]);
    }
}

void ColorsController::OnColorButtonClick(ColorButton& button)
{
    const ItemBase* selected = ItemsSelectionController::Instance()->GetSelectedItem();
    // Without a selected item, or with one that has no colour action, a click still moves the
    // checkmark but recolours nothing.
    auto* colors = selected ? selected->GetActionOfType<ActionColorChange>() : nullptr;
    if (ColorPalette* palette = button.GetColorPalette(); palette && colors) {
        colors->ChangeColor(*palette);
        HomeCustomizationUIController::Instance()->UpdateSelectedItemsIconsColor(*palette);
    }
    SetCheckmark(button);
}

void ColorsController::SetCheckmark(ColorButton& button)
{
    checkmark->SetParent(&button.GetObject(), Object::Place::KeepLocal);
    TransformExtensions::SetLocalPosition(checkmark->GetTransform(), {});
    checkmark->SetActive(true);
}

} // namespace VidorudIvode::HomeCustomization
