/*
 * Keeps a worn item's skin, placed pictures, palettes and saved record in step when its colours
 * change. Setting a palette updates the palette map, the item and the record; recolouring does
 * that first and then rebuilds the pictures of that slot. Slider moves reach only the palette and
 * the record. The placed list ties it together, linking each picture's definition to its entry in
 * the skin.
 */
#include "game/people/outfits/SkinData.h"

#include "engine/core/Log.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/DressUpScreen.h"
#include "game/people/outfits/colors/PalettesManager.h"
#include "game/people/outfits/colors/StylingItemLightController.h"

#include <algorithm>

namespace VidorudIvode {

SkinData::SkinData(const engine::Skin& templateSkin, ItemBaseSO& item, const DressUpItemData* record)
    : skin(item.Data().SkinName, templateSkin),
      dressUpItem(item.Hold()),
      itemData(record ? *record : DressUpItemData::Of(item))
{
    placed.reserve(item.Data().AttachmentsData.size());
}

void SkinData::ReplaceDressUpItem(ItemBaseSO& item)
{
    dressUpItem = item.Hold();
    // The placed pictures point into the old item's definition, which may be gone once the item is
    // released. Skin, palettes and record stay as they were.
    placed.clear();
}

void SkinData::SetColorPalette(ColorPalette* palette, int colorIndex)
{
    if (colorIndex == -1 || !palette)
        return;
    // A missing base colour is only logged; the palette is still stored.
    if (!palette->BaseColor())
        engine::LogError("{}::::Trying add ColorPalette Base is null", colorIndex);
    currentPalette = palette->Hold();
    colorPalettes[colorIndex] = currentPalette;
    dressUpItem->SetCustomColorPalette(*palette, colorIndex);
    itemData.SetSliderValue(palette->SliderValue(), colorIndex, palette->PaletteID());
}

void SkinData::UpdateColorSliderValue(float value)
{
    // Without a screen this is slot 0. A slot that has no palette still gets its value recorded,
    // with an empty palette ID.
    const int slot = DressUpScreen::SelectedColorSlot();
    std::string_view paletteID;
    if (const auto found = colorPalettes.find(slot); found != colorPalettes.end()) {
        found->second->SetSliderValue(value);
        paletteID = found->second->PaletteID();
    }
    itemData.SetSliderValue(value, slot, paletteID);
}

void SkinData::Recolor(const ColorPalette& palette, int colorIndex, bool tint)
{
    if (colorIndex == -1)
        return;
    // The slot gets its own copy, so later slider moves do not alter the caller's palette.
    const std::shared_ptr<ColorPalette> own = palette.GetColorPaletteCopy(false);
    SetColorPalette(own.get(), colorIndex);
    for (LastItemData& picture : placed) {
        if (picture.data->ColorIndex != colorIndex)
            continue;
        ColorPalette::MaterialPtr material = own->MaterialFor(picture.data->IsHighlight);
        engine::Sprite* sprite = picture.attachment->sprite.Get();
        // The picture keeps its previous attachment and material, and the loop goes on with the
        // others.
        if (!material || !sprite) {
            engine::LogError("{}attachment is null", tint ? "" : "new ");
            continue;
        }
        if (tint)
            PalettesManager::SetMaterialColor(*material, own->SliderValue(),
                                              own->ColorDataFor(picture.data->IsHighlight));
        if (CategoryExtensions::IsHairCategory(GetCategory()))
            AttachmentHandlerExtensions::SetMaterialSettings(*material, *sprite, picture.data->GetGradientOffset());
        else // a palette taken from hair has the heights of that
            material->SetNumber("_TextureHeight", 0);
        // This may swap the material, so it has to come before the clone below, which is built
        // with the final one.
        if (dressUpItem->Data().alwaysBright)
            material = StylingItemLightController::GetAlwaysLitMaterial(*material);
        picture.attachment = AttachmentHandlerExtensions::GetRemappedClone(*picture.attachment, *sprite, material);
        picture.material = std::move(material);
        // Slot and name are the ones it was placed under, so the new attachment replaces the old
        // entry in the skin.
        skin.Set(picture.SlotIndex, picture.SkinName, picture.attachment);
    }
}

// The pointers lead into the placed list: AddPlaced() or ReplaceDressUpItem() can invalidate them.
// Asking for index -1 finds nothing, because pictures with fixed colours are left out.
std::vector<const LastItemData*> SkinData::GetAttachments(int colorIndex) const
{
    std::vector<const LastItemData*> found;
    for (const LastItemData& picture : placed)
        if (!picture.data->IsImmutableColor() && picture.data->ColorIndex == colorIndex)
            found.push_back(&picture);
    return found;
}

bool SkinData::HasColoredAttachments() const
{
    return std::ranges::any_of(placed, [](const LastItemData& picture) { return !picture.data->IsImmutableColor(); });
}

} // namespace VidorudIvode
