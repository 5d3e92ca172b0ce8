/*
 * Collects the materials that a worn item uses for one colour, then recolours them in place as the
 * shade slider moves. InitMaterialsList has to run first, whenever another item or colour is
 * selected; UpdateAttachmentsColors works on what it stored.
 */
#include "game/people/outfits/colors/MaterialsController.h"

#include "engine/render/Material.h"
#include "game/people/outfits/DressUpScreen.h"
#include "game/people/outfits/SkinData.h"
#include "game/people/outfits/colors/PalettesManager.h"

#include <fmt/format.h>

namespace VidorudIvode {

void MaterialsController::InitMaterialsList(ColorPalette& palette, SkinData& worn, int colorIndex)
{
    currentColorPalette = palette.Hold(); // first: the worn item may be its only owner
    currentCategoryMaterials.clear();
    ColorPalette::MaterialPtr base, highlight;
    for (const LastItemData* placed : worn.GetAttachments(colorIndex)) {
        // The material's name decides its kind. Attachments that share a material make one entry,
        // and the last of each kind goes into the palette copy below.
        const bool isHighlight = placed->material->Name().starts_with("H");
        currentCategoryMaterials[placed->material] = isHighlight;
        (isHighlight ? highlight : base) = placed->material;
    }
    const int slot = DressUpScreen::SelectedColorSlot();
    if (base && highlight) {
        // The copy keeps the current slider value, and its duplicated materials are at once
        // replaced by those on display, so the worn palette and the slider act on the same
        // objects.
        const auto copy = palette.GetColorPaletteCopy(false);
        copy->SetColorPalette(&palette, base, highlight);
        worn.SetColorPalette(copy.get(), slot);
    }
    if (DressUpScreen* screen = DressUpScreen::Current())
        screen->InitColorSlider(worn,
                                fmt::format("{}_{}_{}_{}", palette.Name(), slot, engine::NameOf(worn.GetCategory()),
                                            worn.DressUpItem().GetItemID()),
                                palette.BaseColorData().DarkShade, palette.BaseColorData().MainColor,
                                palette.HighlightColorData().LightShade);
}

const MaterialsController::Materials& MaterialsController::UpdateAttachmentsColors(float value)
{
    // Before the first InitMaterialsList there is no palette, and the returned map is empty.
    if (currentColorPalette && !currentColorPalette->IsGradient() && value != 0)
        for (const auto& [material, isHighlight] : currentCategoryMaterials)
            PalettesManager::SetMaterialColor(*material, value, currentColorPalette->ColorDataFor(isHighlight));
    return currentCategoryMaterials;
}

} // namespace VidorudIvode
