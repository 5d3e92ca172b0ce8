/*
 * Implements a wearable whose catalogue item and worn copies share one definition through `data`,
 * while `customPalettes` belongs to each object. Colours are settled lazily: asking for the
 * palette of a colour index may choose one and store it, so later calls give the same answer.
 * Image paths are put together from the definition, and loaded sprites are kept in its
 * attachments, where all copies find them.
 */
#include "game/people/outfits/catalogue/ItemBaseSO.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/render/Sprite.h"
#include "game/people/outfits/DressUpScreen.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"

#include <algorithm>
#include <array>

namespace VidorudIvode {

namespace {

// Only reports a missing base colour; the palette is passed on unchanged, and null passes without
// a message.
ColorPalette* Checked(ColorPalette* palette)
{
    if (palette && !palette->BaseColor())
        engine::LogError("ColorPalette Base is null");
    return palette;
}

} // namespace

// Everything is visited inside the shared definition, so values written here show in every copy.
// The chosen palettes are left out.
void ItemBaseSO::Fields(engine::FieldVisitor& f)
{
    f("defaultColorPalettes", data->defaultColorPalettes);
    f("availablePalettes", data->availablePalettes);
    f("ColorsCount", data->ColorsCount);
    f("AttachmentsData", data->AttachmentsData);
    f("Category", data->category);
    f("EyesShape", data->eyesShape);
    f("sharedPaletteItem", data->sharedPaletteItem);
    f("IconParentScale", data->IconParentScale);
    f("ExtraItems", data->ExtraItems);
    f("Behavior", data->Behavior);
    f("ItemID", data->ItemID);
    f("SkinName", data->SkinName);
    f("TemplateID", data->TemplateID);
    f("IncludeInCustomization", data->IncludeInCustomization);
    f("collection", data->collection);
    f("includeInGame", data->includeInGame);
    f("isMannequinPart", data->isMannequinPart);
    f("alwaysBright", data->alwaysBright);
    f("path", data->path);
    f("variantID", data->variantID);
    f("stylingDraggableData", data->stylingDraggableData);
    f("shouldRemoveSleeve", data->shouldRemoveSleeve);
    f("avatarAgeCategory", data->avatarAgeCategory);
    f("AnimationCycleOverride", data->AnimationCycleOverride);
    f("Version", data->Version);
}

std::shared_ptr<ItemBaseSO> ItemBaseSO::Clone() const
{
    // Hands over the shared pointer, not a new definition, so the copy costs little and keeps the
    // same ItemID.
    auto copy = std::make_shared<ItemBaseSO>(data);
    copy->CopyCustomColorPalettes(*this);
    return copy;
}

bool ItemBaseSO::IsCategory(std::span<const Category> categories) const
{
    return std::ranges::find(categories, GetCategory()) != categories.end();
}

bool ItemBaseSO::IsEyesCategory() const { return IsCategory(std::array{Category::Eyeshadow, Category::Eyes}); }

bool ItemBaseSO::IsFootwearCategory() const
{
    return IsCategory(std::array{Category::Sandals, Category::Heels, Category::Shoes, Category::Rollerblades});
}

// Counts distinct indexes by counting an attachment only if it is the first with its ColorIndex,
// which the address comparison tests. Indexes 0, 1, 0, 2 without immutable colours give 3, as the
// second 0 finds the earlier one. An index whose first attachment is immutable is not counted.
int ItemBaseSO::GetColorsCount() const
{
    const std::vector<AttachmentData>& all = data->AttachmentsData;
    return static_cast<int>(std::ranges::count_if(all, [&](const AttachmentData& one) {
        const bool isFirstOfColor = &*std::ranges::find(all, one.ColorIndex, &AttachmentData::ColorIndex) == &one;
        return !one.IsImmutableColor() && isFirstOfColor;
    }));
}

// Pictures

std::string_view ItemBaseSO::SpriteFolder(bool forToddlers)
{
    return forToddlers ? "Assets/Sprites/DressupToddler/" : "Assets/Sprites/DressUp/";
}

// No separator is added between the parts. For an adult item, path "a/" and image "b" give
// "Assets/Sprites/DressUp/a/b.png", while path "a" would give "ab.png" in that folder.
std::string ItemBaseSO::GetPath(std::string_view imageName) const
{
    return fmt::format("{}{}{}.png", DressUpItemsPath(), data->path, imageName);
}

std::string ItemBaseSO::GetIconPath(const AttachmentData& attachment, bool useToddlerAttachmentPath) const
{
    // A custom path is used as it stands, with its own extension, and only then does the toddler
    // argument matter. Otherwise the folder follows the item's own age category.
    const std::string& custom = attachment.iconData.CustomPath;
    return custom.empty() ? GetPath(attachment) : std::string(SpriteFolder(useToddlerAttachmentPath)) + custom;
}

// A failed load leaves loadedSprite null, so the next call tries again.
engine::Sprite* ItemBaseSO::GetSprite(const AttachmentData& attachment) const
{
    // No waiting is needed: the intro ends only when the Clothes bundle is open.
    if (!attachment.loadedSprite)
        attachment.loadedSprite = dynamic_cast<engine::Sprite*>(engine::Assets::Load(GetPath(attachment)));
    return attachment.loadedSprite.Get();
}

// Palettes

ColorPalette* ItemBaseSO::GetCustomColorPalette(int colorIndex)
{
    if (colorIndex < 0)
        return nullptr;
    if (ColorPalette* chosen = FindChosenPalette(colorIndex))
        return Checked(chosen);
    if (ColorPalette* byDefault = ChooseDefaultPalette(colorIndex))
        return byDefault;
    // Asks only for what the other item has already chosen, so this never makes that item choose.
    // The lent palette is not stored here, and a later change over there shows through.
    if (ColorPalette* lent = data->sharedPaletteItem ? data->sharedPaletteItem->FindChosenPalette(colorIndex) : nullptr)
        return Checked(lent);
    return ChooseRandomPalette(colorIndex);
}

ColorPalette* ItemBaseSO::GetOwnColorPalette(int colorIndex)
{
    ColorPalette* palette = GetCustomColorPalette(colorIndex);
    // A palette needs copying if it is no copy, or if it is a copy that belongs to the
    // sharedPaletteItem and is therefore not the one stored here. A copy already stored under this
    // index is returned as it is, so earlier tints survive.
    if (palette && (!palette->IsCopy() || palette != FindChosenPalette(colorIndex)))
        return (customPalettes[colorIndex] = palette->GetColorPaletteCopy(false)).get();
    return palette;
}

ColorPalette* ItemBaseSO::FindChosenPalette(int colorIndex) const
{
    // Uses find, because operator[] would insert a null entry that counts as a choice elsewhere.
    const auto found = customPalettes.find(colorIndex);
    return found == customPalettes.end() ? nullptr : found->second.get();
}

ColorPalette* ItemBaseSO::ChooseDefaultPalette(int colorIndex)
{
    // Negative indexes must be ruled out by the caller, as GetCustomColorPalette does; the cast
    // below would turn them into huge ones.
    if (colorIndex >= std::ssize(data->defaultColorPalettes))
        return nullptr;
    const DefaultColorPaletteData& entry = data->defaultColorPalettes[static_cast<size_t>(colorIndex)];
    return Checked(entry.palette.Get()) ? (customPalettes[colorIndex] = entry.MakePalette()).get() : nullptr;
}

ColorPalette* ItemBaseSO::ChooseRandomPalette(int colorIndex)
{
    // Outside the dress-up screen nothing is stored, so the colour stays open and can still be
    // drawn once the screen exists.
    if (colorIndex >= data->ColorsCount || !DressUpScreen::Current() || data->availablePalettes.empty())
        return nullptr;
    ColorPalette* palette = engine::Random::Pick(data->availablePalettes).Get();
    if (!palette)
        return nullptr;
    if (!palette->BaseColor())
        engine::LogError("randomPalette Base is null");
    // Storing the draw keeps the colour stable; otherwise each call could return another palette.
    customPalettes[colorIndex] = palette->Hold();
    return palette;
}

void ItemBaseSO::SetCustomColorPalette(ColorPalette& palette, int colorIndex)
{
    if (!palette.BaseColor())
        engine::LogError("::::Trying add ColorPalette Base is null");
    customPalettes[colorIndex] = palette.Hold();
}

void ItemBaseSO::CopyCustomColorPalettes(const ItemBaseSO& other)
{
    // An item without choices leaves this one's palettes alone. Otherwise the whole map is
    // replaced, including indexes the other item lacks.
    if (other.customPalettes.empty())
        return;
    customPalettes = other.customPalettes;
    // The map assignment copied only the pointers. Without this loop both items would hold the
    // same palettes. Each entry is dereferenced, so null must never be stored in the map.
    for (auto& [index, palette] : customPalettes)
        palette = palette->GetColorPaletteCopy(false);
}

ColorPalette* ItemBaseSO::GetDefaultColorPalette() const
{
    return data->defaultColorPalettes.empty() ? nullptr : data->defaultColorPalettes.front().palette.Get();
}

bool ItemBaseSO::IsUsingDefaultPalettes()
{
    // Not a pure query: asking for each palette can choose and store it. Only indexes within both
    // limits are compared, so 3 colours with 2 defaults check 0 and 1, and no defaults at all give
    // true.
    for (int i = 0; i < data->ColorsCount && i < std::ssize(data->defaultColorPalettes); ++i) {
        const ColorPalette* chosen = GetCustomColorPalette(i);
        if (chosen && chosen->PaletteID() != data->defaultColorPalettes[static_cast<size_t>(i)].PaletteID())
            return false;
    }
    return true;
}

} // namespace VidorudIvode
