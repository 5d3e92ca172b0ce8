// Builds the skin of one worn item from its template skin, pictures and palettes.

#include "game/people/outfits/AttachmentsHandler.h"

#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/animation/SpineExtensions.h"
#include "game/core/log/Log.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/colors/PalettesManager.h"
#include "game/people/outfits/colors/StylingItemLightController.h"

#include <algorithm>
#include <cmath>

using engine::LogError;
using engine::NameOf;

namespace VidorudIvode {

namespace {

// Sum of the red, green and blue distances; alpha plays no part. Red (1, 0, 0) against blue (0, 0,
// 1) gives 2.
float Difference(const ColorPalette& a, const ColorPalette& b)
{
    const engine::Color from = a.BaseColorData().MainColor, to = b.BaseColorData().MainColor;
    return std::abs(from.r - to.r) + std::abs(from.g - to.g) + std::abs(from.b - to.b);
}

/// A random colour goes on the cloth. Patterns and trimmings take whichever of the item's own two colours stands out
/// more against it.
const ColorPalette& RandomPaletteFor(const ItemBaseSO& item, size_t colorIndex, const ColorPalette& random)
{
    const std::vector<DefaultColorPaletteData>& own = item.Data().defaultColorPalettes;
    // Without two own palettes to choose between, the random colour is used for this slot too.
    if (colorIndex == 0 || colorIndex >= own.size() || !own[0].palette || !own[colorIndex].palette)
        return random;
    const ColorPalette &cloth = *own[0].palette, &pattern = *own[colorIndex].palette;
    // With white cloth, a black pattern and a random light grey of 0.9, the distances are 0.3 and
    // 2.7, so the slot takes the black. A tie also goes to the pattern colour.
    return Difference(cloth, random) > Difference(pattern, random) ? cloth : pattern;
}

} // namespace

// Gives the item's SkinData one palette per colour slot, then places each part that passes
// IsAttachmentCanBeAdded. Refused parts are skipped, not taken out of the skin, so an item that
// has to lose its sleeves needs a fresh SkinData, as ReApply makes.
void AttachmentsHandler::ApplyAttachments(ItemBaseSO& item, const ColorPalette* randomPalette,
                                          const DressUpItemData* record, bool removeSleeves)
{
    if (item.GetCategory() == Category::Hair_Full) // its pieces are worn, as extra items
        return;
    SkinData* worn = UpdateSkinData(item, record);
    if (!worn)
        return LogError("SkinData is null");

    // Position equals colour slot, so an empty slot gets a null entry; leaving it out would shift
    // the later colours.
    std::vector<std::shared_ptr<ColorPalette>> palettes;
    for (int i = 0, count = item.GetColorsCount(); i < count; ++i) {
        if (randomPalette)
            item.SetCustomColorPalette(
                *RandomPaletteFor(item, static_cast<size_t>(i), *randomPalette).GetColorPaletteCopy(false), i);
        ColorPalette* palette = item.GetOwnColorPalette(i);
        palettes.push_back(palette ? palette->Hold() : nullptr);
        worn->SetColorPalette(palette, i);
    }

    for (const AttachmentData& data : item.Data().AttachmentsData) {
        if (!IsAttachmentCanBeAdded(data, item, removeSleeves))
            continue;
        // A negative index turns into a huge number in the cast and, like one past the end, gives
        // no palette: with two slots, -1 and 2 both give null.
        const auto index = static_cast<size_t>(data.ColorIndex);
        ColorPalette* palette = index < palettes.size() ? palettes[index].get() : nullptr;
        if (palette && !palette->BaseColor())
            LogError("Base color is null: {} {} {}", item.GetItemID(), NameOf(item.GetCategory()), data.AttachmentName);
        else
            ApplyAttachment(*worn, palette, data, record);
    }
}

// Found by skin name, not by category: an item that shares a template skin with a worn one takes
// over its entry. The returned pointer stays valid when skinsData grows, since the vector holds
// shared pointers, but not once the entry is erased.
SkinData* AttachmentsHandler::UpdateSkinData(ItemBaseSO& item, const DressUpItemData* record)
{
    const std::string& skinName = item.Data().SkinName;
    if (const auto known = std::ranges::find(skinsData, skinName, &SkinData::SkinName); known != skinsData.end()) {
        (*known)->ReplaceDressUpItem(item);
        return known->get();
    }
    const auto templateSkin = SpineExtensions::FindSkin(*skeletonAnimation, skinName);
    if (!templateSkin)
        return nullptr;
    Log::MessageFormat({LogArea::AvatarSkins, this}, "Add SkinData{0} {1}", item.GetCategory(), skinName);
    return skinsData.emplace_back(std::make_shared<SkinData>(*templateSkin, item, record)).get();
}

bool AttachmentsHandler::IsAttachmentCanBeAdded(const AttachmentData& data, const ItemBaseSO& item,
                                                bool removeSleeves) const
{
    // Logs and returns false, so that a check can refuse in one statement.
    const auto refuse = [&](const char* reason) {
        Log::MessageFormat({LogArea::AttachmentsHandler, this}, "Attachment {0} {1}", data.AttachmentName, reason);
        return false;
    };
    if (data.IsCharacterOnlyAttachment && !savableAvatar) // only noted: mannequins get it all the same
        refuse("is character only and cannot be added to the avatar.");
    if (data.NameHas(AttachmentData::kRear) || data.NameHas(AttachmentData::kIcon))
        return refuse("is a back layer part and cannot be added to the front layer.");
    if (data.IsCustomIcon() && !CategoryExtensions::IsHairCategory(item.GetCategory()))
        return refuse("is a custom icon and cannot be added to the avatar.");
    if (removeSleeves && data.NameHas(AttachmentData::kSleeve))
        return refuse("is a sleeve and cannot be added when sleeves are removed.");
    if (item.GetCategory() == Category::Iris && !IsCorrectIrisImage(data))
        return refuse("is not compatible with the current eye variant.");
    return true;
}

// Without eyes, or without a variant on the part, no iris part is accepted. The eyes must
// therefore be on first, which DressingRank sees to for a loaded outfit.
bool AttachmentsHandler::IsCorrectIrisImage(const AttachmentData& data) const
{
    const ItemBaseSO* eyes = GetDressUpItem(Category::Eyes);
    return eyes && !data.IrisVariant().empty() && data.IrisVariant() == eyes->Data().variantID;
}

void AttachmentsHandler::ApplyAttachment(SkinData& worn, ColorPalette* palette, const AttachmentData& data,
                                         const DressUpItemData* record)
{
    const ItemBaseSO& item = worn.DressUpItem();
    const Category category = item.GetCategory();
    engine::Sprite* sprite = item.GetSprite(data);
    if (!sprite)
        return Log::MessageFormat({LogArea::AttachmentsHandler, this},
                                  "Sprite is null for attachment: {0} in item: {1} of category: {2}",
                                  data.AttachmentName, item.GetItemID(), category);
    ColorPalette::MaterialPtr material = DressUpItemMaterialController::GetMaterial(
        data, palette, record, Borrowed(sourceMaterial.Get()), *this, category);
    if (!material)
        return LogError("Material is null: {} {} {}", item.GetItemID(), NameOf(category), data.AttachmentName);
    // Set first, because the always lit material below is derived from this one.
    if (palette && CategoryExtensions::IsHairCategory(category))
        AttachmentHandlerExtensions::SetMaterialSettings(*material, *sprite, data.GetGradientOffset());
    if (item.Data().alwaysBright)
        material = StylingItemLightController::GetAlwaysLitMaterial(*material);
    TrySetAttachment(worn, data, *sprite, std::move(material));
}

void AttachmentsHandler::TrySetAttachment(SkinData& worn, const AttachmentData& data, engine::Sprite& sprite,
                                          ColorPalette::MaterialPtr material)
{
    engine::Skin& skin = worn.GetSkin();
    std::string key = data.GetAttachmentName(worn.GetCategory());
    const engine::Skin::Entry* entry = skin.FindFirst(key);
    if (!entry || !entry->attachment)
        return LogError("{} not found in skin: {}", key, skin.Name());
    const int slot = entry->slot;
    // Made before the skin is changed, because the entry belongs to the skin and Set or Remove may
    // replace it. The slot is copied out for the same reason.
    auto clone = AttachmentHandlerExtensions::GetRemappedClone(*entry->attachment, sprite, material);
    const bool fitsFacing = data.direction == AttachmentDirection::None ||
                            FlippableAttachmentDataController::CanSetAttachment(data.direction, IsFlipped());
    // A part for the other facing is taken out of the skin, or the template's own attachment would
    // stay there.
    if (fitsFacing)
        skin.Set(slot, key, clone);
    else
        skin.Remove(slot, key);
    // Recorded even when it does not fit the present facing, so the clone is at hand for the other
    // one. The record points to `data`, so the item's attachment list must not move while the
    // record exists. The key is moved only now, after its last use in the skin.
    worn.AddPlaced({&data, std::move(key), slot, std::move(clone), std::move(material)});
    if (fitsFacing)
        OnAttachmentSet();
}

/// Also ends the item's placing with one refresh, unless a batch is open.
void AttachmentsHandler::RemoveNotUsedAttachments(const ItemBaseSO& item)
{
    const std::vector<AttachmentData>& used = item.Data().AttachmentsData;
    // Entries marked optional stay although the item does not list them, and an iris skin is not
    // trimmed at all.
    if (SkinData* worn = GetSkinData(item.GetCategory()); worn && item.GetCategory() != Category::Iris)
        worn->GetSkin().RemoveIf([&](const engine::Skin::Entry& entry) {
            return std::ranges::find(used, entry.name, &AttachmentData::AttachmentName) == used.end() &&
                   entry.name.find(AttachmentData::kOptional) == std::string::npos;
        });
    TryRefreshSkeleton();
}

} // namespace VidorudIvode
