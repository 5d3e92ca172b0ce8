/*
 * Builds an item's icon from pictures that are loaded one after another, each shown by a pooled
 * part. UpdateIcon stops the running load, returns the used parts to the idle pool and starts
 * LoadParts, which takes a part only after the wait for its sprite. A part lays itself out and
 * picks the material for its colour slot, and later recolouring reaches just the parts in use.
 */
#include "game/people/creation/cells/DressUpIcon.h"

#include "engine/assets/Asset.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Object.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/DressUpScreen.h"
#include "game/people/outfits/catalogue/AttachmentData.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/colors/ColorPalette.h"
#include "game/scenes/AssetBundleController.h"
#include "game/scenes/AssetsBundleWrapper.h"

#include <algorithm>
#include <cmath>
#include <string_view>
#include <utility>

using engine::Ref;

namespace VidorudIvode {

void DressUpIconPart::Fields(engine::FieldVisitor& f)
{
    f("RectTransform", rectTransform);
    f("Image", image);
}

void DressUpIconPart::Validate()
{
    rectTransform = Get<engine::UiRect>();
    image = Get<engine::UiImage>();
}

void DressUpIconPart::Clear()
{
    GetObject().SetActive(false);
    image->SetSprite(nullptr);
    SetMaterial(nullptr);
}

void DressUpIconPart::UpdateIconPart(const AttachmentData& data, ItemBaseSO& item, engine::Sprite* sprite)
{
    const IconData& layout = data.iconData;
    const engine::Vec2 size = layout.IconSizeDelta;
    // A negative width stands for a mirrored picture: -120 with a scale of 0.5 gives a rectangle
    // 120 wide and a horizontal scale of -0.5.
    rectTransform->SetSize({std::abs(size.x), size.y});
    rectTransform->SetPosition(layout.IconAnchoredPosition);
    GetTransform().SetLocalAngles({0, 0, layout.RotationZ});
    GetTransform().SetLocalScale({size.x < 0 ? -layout.IconScale : layout.IconScale, layout.IconScale, 1});
    GetObject().SetSiblingIndex(std::max(layout.IconChildIndex, 0));
    image->SetSprite(sprite);
    image->SetEnabled(sprite != nullptr); // without one it would be a plain rectangle
    // A size of zero asks for the picture's own size, so this has to come after the sprite is set.
    if (size == engine::Vec2())
        image->SetNativeSize();

    colorIndex = data.ColorIndex;
    isHighlight = data.IsHighlight;
    // Parts are reused, so an offset left from a hair picture has to go before SetMaterial reads
    // it.
    gradientOffset.reset();
    // A part with a fixed colour or an icon material of its own bypasses the palettes. If the item
    // has no palette for the slot, no material is set, and a part that was cleared before stays
    // without one.
    if (IsImmutableColor() || layout.IconMaterial) {
        SetMaterial(Borrowed(layout.IconMaterial.Get()));
    } else if (const ColorPalette* palette = item.GetCustomColorPalette(colorIndex)) {
        if (CategoryExtensions::IsHairCategory(item.GetCategory()))
            gradientOffset = data.GetGradientOffset();
        SetMaterial(palette->MaterialFor(isHighlight));
    }
    GetObject().SetActive(true);
}

void DressUpIconPart::SetMaterial(ColorPalette::MaterialPtr source)
{
    material = std::move(source);
    // Only hair tinted from a palette has an offset here; other parts use the source material
    // itself, without a copy.
    if (material && gradientOffset && image->GetSprite()) {
        material = engine::CopyAsset(*material); // the heights of the gradient differ from picture to picture
        AttachmentHandlerExtensions::SetMaterialSettings(*material, *image->GetSprite(), *gradientOffset);
    }
    image->SetMaterial(material.get());
}

void DressUpIconPart::UpdateColorPalette(const ColorPalette::MaterialPtr& base,
                                         const ColorPalette::MaterialPtr& highlight)
{
    constexpr std::string_view EYELASH_IMAGE_NAME = "lash";
    const engine::Sprite* sprite = image->GetSprite();
    // The name may contain the eyelash word anywhere. Parts of other colour slots are left alone
    // too, since the new colour belongs to the selected slot.
    if (!sprite || colorIndex != DressUpScreen::SelectedColorSlot() ||
        sprite->Name().find(EYELASH_IMAGE_NAME) != std::string_view::npos)
        return;
    if (const ColorPalette::MaterialPtr& source = isHighlight ? highlight : base)
        SetMaterial(source);
}

void DressUpIcon::Fields(engine::FieldVisitor& f) { f("iconPart", iconPart); }

void DressUpIcon::UpdateIcon(ItemBaseSO& item)
{
    // Stopped before the parts are returned, as the old load would otherwise go on taking parts
    // for the former item.
    StopRoutine(loading);
    for (const Ref<DressUpIconPart>& part : std::exchange(usedIconParts, {})) {
        part->Clear();
        iconParts.push_back(part);
    }
    loading = StartRoutine(LoadParts(item));
}

engine::Routine DressUpIcon::LoadParts(Ref<ItemBaseSO> item)
{
    // Looks the entry up anew by its index each time, so that no reference into the item is held
    // across the wait.
    const auto part = [](const ItemBaseSO& of, size_t index) -> const AttachmentData& {
        return of.Data().AttachmentsData[index];
    };
    for (size_t i = 0; item && i < item->Data().AttachmentsData.size(); ++i) {
        if (!part(*item, i).IsIconPart)
            continue;
        const Ref<engine::Sprite> sprite = co_await AssetBundles::AssetsBundleWrapper::LoadAsset<engine::Sprite>(
            item->GetIconPath(part(*item, i), part(*item, i).iconData.useToddlerAttachmentPath),
            AssetBundleNames::Clothes);
        // A missing sprite still takes a part, whose image UpdateIconPart then disables.
        if (item) // what was looked up before the wait may be gone
            TakePart().UpdateIconPart(part(*item, i), *item, sprite.Get());
    }
}

DressUpIconPart& DressUpIcon::TakePart()
{
    // Copies the template only when no idle part is left, so the pool grows to the largest number
    // of parts needed at once.
    if (iconParts.empty())
        iconParts.emplace_back(engine::Copy(*iconPart, &GetObject()));
    usedIconParts.push_back(iconParts.front());
    iconParts.erase(iconParts.begin());
    return *usedIconParts.back();
}

void DressUpIcon::UpdateColorPalette(ItemBaseSO& item)
{
    // Each part gets the palette of its own slot, but the part itself still ignores the call
    // unless that slot is the selected one.
    for (const Ref<DressUpIconPart>& part : usedIconParts)
        if (const ColorPalette* palette = item.GetCustomColorPalette(part->ColorIndex()))
            part->UpdateColorPalette(palette->BaseColor(), palette->Highlight());
}

void DressUpIcon::UpdateColorPalette(const ColorPalette::MaterialPtr& base, const ColorPalette::MaterialPtr& highlight)
{
    for (const Ref<DressUpIconPart>& part : usedIconParts)
        part->UpdateColorPalette(base, highlight);
}

} // namespace VidorudIvode
