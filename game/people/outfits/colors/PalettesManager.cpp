/*
 * Connects saved outfit records and worn items with the palette asset. Ids from a record are
 * looked up in the asset and turned into copies that carry the saved slider value, so that tinting
 * one item does not recolour others. GetMaterial then picks a picture's material from such a
 * palette and tints it. The asset is loaded on demand, and each public lookup copes with its
 * absence.
 */
#include "game/people/outfits/colors/PalettesManager.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/core/Random.h"
#include "engine/render/Material.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/colors/PaletteSO.h"

namespace VidorudIvode {

namespace {

engine::PerRun<engine::Ref<PaletteSO>> loaded;

PaletteSO* Palettes()
{
    // A failed load is not remembered: the next call tries again and logs again.
    if (!*loaded)
        *loaded = dynamic_cast<PaletteSO*>(engine::Assets::Load("Scriptable Objects/PalettesSO"));
    if (!*loaded)
        engine::LogError("Palettes data is null, PaletteSO not found");
    return loaded->Get();
}

/// Null for an empty id, and after an error for an unknown one.
std::shared_ptr<ColorPalette> CopyOfSaved(std::string_view paletteID, float sliderValue)
{
    if (paletteID.empty())
        return nullptr;
    const ColorPalette* palette = PalettesManager::GetColorPaletteByID(paletteID);
    if (!palette) {
        engine::LogError("Color palette is null: {}", paletteID);
        return nullptr;
    }
    // Passing true keeps the palette's default slider value in the copy; the saved value then
    // replaces only the current one.
    auto copy = palette->GetColorPaletteCopy(true);
    copy->SetSliderValue(sliderValue);
    return copy;
}

} // namespace

std::vector<ColorPalette*> PalettesManager::GetAllColorPalettes(Category category)
{
    PaletteSO* palettes = Palettes();
    if (!palettes)
        return {};
    // Has to come before the offers are gathered, or palettes without a base material would be
    // among them.
    palettes->ValidatePalettesData();
    return palettes->GetAllColorPalettes(category);
}

ColorPalette* PalettesManager::TryGetRandomColorPalette(const ItemBaseSO& item)
{
    const std::vector<ColorPalette*> offered = GetAllColorPalettes(item.GetCategory());
    // Picking needs at least one element.
    return offered.empty() ? nullptr : engine::Random::Pick(offered);
}

ColorPalette* PalettesManager::GetColorPaletteByID(std::string_view paletteID)
{
    PaletteSO* palettes = Palettes();
    return palettes ? palettes->GetColorPalette(paletteID) : nullptr;
}

void PalettesManager::LoadColorPalettes(ItemBaseSO& item, const DressUpItemData& record)
{
    // Colours without a saved or known palette keep what the item already has.
    for (int i = 0; i < item.Data().ColorsCount; ++i)
        if (const auto palette = CopyOfSaved(record.GetPaletteID(i), record.GetSliderValue(i)))
            item.SetCustomColorPalette(*palette, i);
}

std::vector<std::shared_ptr<ColorPalette>> PalettesManager::GetColorPalettes(const DressUpItemData& record)
{
    std::vector<std::shared_ptr<ColorPalette>> palettes;
    int position = 0;
    for (const DressUpItemPaletteData& entry : record.palettesData)
        if (auto palette = CopyOfSaved(entry.paletteID, record.GetSliderValue(position++)))
            palettes.push_back(std::move(palette));
    return palettes;
}

void PalettesManager::SetMaterialColor(engine::Material& material, float value, const ColorData& colorData)
{
    material.SetColor(ColorPalette::kTintProperty, colorData.Shade(value));
}

ColorPalette::MaterialPtr DressUpItemMaterialController::GetMaterial(const AttachmentData& data, ColorPalette* palette,
                                                                     const DressUpItemData* record,
                                                                     ColorPalette::MaterialPtr sourceMaterial,
                                                                     const AttachmentsHandler& handler,
                                                                     Category category)
{
    // The order of these checks matters: a fixed colour wins over everything, even on a nose.
    if (data.IsImmutableColor())
        return sourceMaterial;
    // A nose shares the body's material, so that both have one skin colour. It is returned without
    // tinting, since its shade belongs to the body's palette. Without a body palette the nose is
    // treated like other items.
    if (const SkinData* body = category == Category::Nose ? handler.GetSkinData(Category::Body) : nullptr;
        body && body->CurrentPalette())
        return body->CurrentPalette()->BaseColor();
    if (!palette)
        return sourceMaterial;
    ColorPalette::MaterialPtr material = palette->MaterialFor(data.IsHighlight);
    // A palette that lacks this material gives null, not the source material.
    if (!material)
        return nullptr;
    // The saved value is stored in the palette itself and outlasts this call, which is why a
    // shared palette must not be passed in.
    if (record)
        palette->SetSliderValue(record->GetSliderValue(data.ColorIndex));
    PalettesManager::SetMaterialColor(*material, palette->SliderValue(), palette->ColorDataFor(data.IsHighlight));
    return material;
}

} // namespace VidorudIvode
