/*
 * Changes the colours of worn items on an AttachmentsHandler and builds the attachments that carry
 * an item's pictures. The recolouring calls look up the worn SkinData, write palettes into its
 * slots, refresh the skeleton and then save the item under the avatar's id. The reset goes through
 * the handler's SetColor instead. The material and clone helpers serve the placing of an item's
 * parts and leave the template attachment as it was.
 */
#include "game/people/outfits/AttachmentHandlerExtensions.h"

#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/colors/PalettesManager.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

void SetPalettesForAllAttachments(SkinData& worn, std::vector<ColorPalette*> palettes)
{
    const auto count = static_cast<size_t>(worn.DressUpItem().Data().ColorsCount);
    if (count == 0 || palettes.empty())
        return;
    // Fills a short list up with its first palette and never shortens a long one: with three
    // slots, {A, B} becomes {A, B, A}, while four palettes stay four.
    palettes.resize(std::max(count, palettes.size()), palettes.front());
    std::vector<std::shared_ptr<ColorPalette>> held; // Recolor may release a palette that the item owns
    for (ColorPalette* palette : palettes)
        held.push_back(palette ? palette->Hold() : nullptr);
    // A null palette leaves its slot in the colour it has.
    for (size_t i = 0; i < held.size(); ++i)
        if (held[i])
            worn.Recolor(*held[i], static_cast<int>(i), true);
}

// Compares variants, not item ids, so another item of the same variant stays on.
bool NeedsDefaultItem(const SkinData* worn, const ItemBaseSO& defaultItem)
{
    return !worn || !worn->HasColoredAttachments() ||
           worn->DressUpItem().Data().variantID != defaultItem.Data().variantID;
}

} // namespace

void AttachmentHandlerExtensions::SetItemColor(AttachmentsHandler& handler, Category category,
                                               std::vector<ColorPalette*> palettes, const std::string& avatarID,
                                               ItemBaseSO* defaultItem)
{
    if (defaultItem && NeedsDefaultItem(handler.GetSkinData(category), *defaultItem))
        handler.SetItemExternal(defaultItem);
    // Looked up again, since the category may have been empty until the default item went on.
    SkinData* worn = handler.GetSkinData(category);
    if (!worn || (!defaultItem && !worn->HasColoredAttachments()))
        return;
    SetPalettesForAllAttachments(*worn, std::move(palettes));
    handler.RefreshSkeleton();
    // Saved after the recolouring, so that the item handed over already has its new colours.
    AvatarStylingDataManager::SaveAddedDressUpItem(avatarID, worn->DressUpItem());
    handler.OnItemColorChanged(category);
}

void AttachmentHandlerExtensions::SetItemColor(AttachmentsHandler& handler, Category category,
                                               const ColorPalette& palette, const std::string& avatarID, int colorIndex,
                                               bool triggerAction)
{
    SkinData* worn = handler.GetSkinData(category);
    if (!worn || !worn->HasColoredAttachments())
        return;
    worn->Recolor(palette, colorIndex, true);
    handler.RefreshSkeleton();
    AvatarStylingDataManager::SaveAddedDressUpItem(avatarID, worn->DressUpItem());
    if (triggerAction)
        handler.OnItemColorChanged(category);
}

void AttachmentHandlerExtensions::ResetItemColorToDefault(AttachmentsHandler& handler, Category category,
                                                          const std::string& avatarID)
{
    const ItemBaseSO* worn = handler.GetDressUpItem(category);
    if (!worn)
        return;
    const std::vector<DressUpItemData> outfit = LoadDefaultItems(avatarID);
    const auto own = std::ranges::find(outfit, category, &DressUpItemData::category);
    // The vector owns the palettes and must outlive the SetColor call, which gets a bare pointer
    // to the first.
    const auto palettes =
        own == outfit.end() ? std::vector<std::shared_ptr<ColorPalette>>() : PalettesManager::GetColorPalettes(*own);
    if (!palettes.empty())
        palettes.front()->UpdateMaterialColorsByCurrentSliderValue();
    handler.SetColor(palettes.empty() ? worn->GetDefaultColorPalette() : palettes.front().get(), category, true);
}

bool AttachmentHandlerExtensions::IsBaby(const AttachmentsHandler& handler)
{
    return handler.IsItemSelected(Category::Wrap);
}

engine::Material& AttachmentHandlerExtensions::SetMaterialSettings(engine::Material& material,
                                                                   const engine::Sprite& sprite, engine::Vec2 offset)
{
    // Changes the given material in place, so a material shared with other attachments changes for
    // them too.
    material.SetNumber("_TextureHeight", sprite.SizeInPixels().y);
    material.SetNumber("_CustomStartOffset", offset.x);
    material.SetNumber("_CustomEndOffset", offset.y);
    return material;
}

std::shared_ptr<engine::Attachment>
AttachmentHandlerExtensions::GetRemappedClone(const engine::Attachment& attachment, engine::Sprite& sprite,
                                              std::shared_ptr<engine::Material> material)
{
    struct WithMaterial : engine::Attachment {
        std::shared_ptr<engine::Material> kept;
    };
    auto clone = std::make_shared<WithMaterial>(WithMaterial{attachment, std::move(material)});
    // A clone without a size takes that of the template's picture, not of the new one, so the new
    // picture fills the old one's place.
    if (clone->size == engine::Vec2() && attachment.sprite)
        clone->size = attachment.sprite->Size();
    clone->sprite = sprite;
    // Taken from the clone's own member, because the parameter was moved from above and is empty
    // by now.
    clone->material = clone->kept.get();
    return clone;
}

} // namespace VidorudIvode
