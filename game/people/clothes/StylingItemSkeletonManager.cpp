/*
 * Dresses the skeleton of a loose garment in a catalogue item. A copy of the item's skin gets the
 * item's own sprites and coloured materials and is set on the skeleton, which is then updated and
 * positioned. Only after that update can the last rear slot be looked for, since the search reads
 * what the slots show at that moment. With a separator, the skeleton is cut behind that slot into
 * a rear and a front part with their own draw orders. Scaling stands apart and uses none of this
 * state.
 */
#include "game/people/clothes/StylingItemSkeletonManager.h"

#include "engine/core/Log.h"
#include "engine/render/Material.h"
#include "engine/render/SortingGroup.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonParts.h"
#include "game/animation/SpineExtensions.h"
#include "game/core/TransformExtensions.h"
#include "game/people/clothes/ItemizationData.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "game/people/outfits/colors/PalettesManager.h"
#include "game/people/outfits/colors/StylingItemLightController.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"

#include <algorithm>
#include <cctype>
#include <string>
#include <vector>

using engine::Vec3;

namespace VidorudIvode {

namespace {

// Used both for the skin and for the search for the rear cut, so the two agree on custom icons,
// flipped pictures and ignored names. An item without dragging data has no ignored names.
bool IsShownLoose(const ItemBaseSO& item, const AttachmentData& data)
{
    const StylingDraggableDataSO* styling = item.Data().stylingDraggableData.Get();
    const bool isIgnored = styling && std::ranges::count(styling->ignoredAttachments, data.AttachmentName) > 0;
    return !data.IsCustomIcon() && data.direction != AttachmentDirection::Flipped && !isIgnored;
}

// The name is taken by value because it is lowered in place. The cast to unsigned char matters:
// tolower is undefined for a negative char. Since only the name is lowered, a match needs kRear in
// lower case.
bool IsRear(std::string name)
{
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return name.find(AttachmentData::kRear) != name.npos;
}

void SetUpPart(engine::SkeletonPart& part, std::string name, int order)
{
    part.GetObject().SetName(std::move(name));
    part.GetObject().Add<engine::SortingGroup>().SetOrder(order);
}

} // namespace

// The skin, colour and update are applied even when the result is false. In that case the position
// and the cut keep what an earlier item gave them.
bool StylingItemSkeletonManager::RefreshSkeletonAnimation(ItemBaseSO& item)
{
    skeletonAnimation.SetSkin(MakeSkin(item));
    skeletonAnimation.SetColor(engine::kWhite);
    // FindLastRearSlot below asks what each slot shows, so the new skin has to be in effect by
    // then.
    SpineExtensions::ForceUpdateSkeleton(skeletonAnimation);

    const StylingDraggableDataSO* styling = item.Data().stylingDraggableData.Get();
    if (!styling || styling->IsEmpty())
        return false;
    TransformExtensions::SetLocalPosition(skeletonAnimation.GetTransform(), {styling->position, 0});
    if (skeletonRenderSeparator)
        SeparateAfter(FindLastRearSlot(item));
    return true;
}

// Null when the skeleton has no skin of the item's name; the caller passes that null on to the
// skeleton. One bad attachment name is only logged, and the rest of the skin is still built.
std::shared_ptr<engine::Skin> StylingItemSkeletonManager::MakeSkin(ItemBaseSO& item) const
{
    const std::string& name = item.Data().SkinName;
    const auto base = skeletonAnimation.Data()->FindSkin(name);
    if (!base) {
        engine::LogError("{} skin is null", name);
        return nullptr;
    }
    // The sprites go into a copy, because the base skin belongs to the skeleton's data and must
    // stay as it is.
    auto skin = std::make_shared<engine::Skin>(name, *base);
    for (const AttachmentData& data : item.Data().AttachmentsData) {
        engine::Sprite* sprite =
            IsShownLoose(item, data) && !data.IsCharacterOnlyAttachment ? item.GetSprite(data) : nullptr;
        // Skipping does not hide the picture: the copy keeps whatever the base skin had under that
        // name.
        if (!sprite)
            continue;
        if (const engine::Skin::Entry* entry = skin->FindFirst(data.AttachmentName); entry && entry->attachment)
            skin->Set(
                entry->slot, data.AttachmentName,
                AttachmentHandlerExtensions::GetRemappedClone(*entry->attachment, *sprite, MaterialFor(item, data)));
        else
            engine::LogError("{} not found in skin: {}", data.AttachmentName, name);
    }
    return skin;
}

// With a palette, its material is coloured here on each call. Without one, the source material is
// used and left uncoloured. Null when neither gives a material.
std::shared_ptr<engine::Material> StylingItemSkeletonManager::MaterialFor(ItemBaseSO& item,
                                                                          const AttachmentData& data) const
{
    const ColorPalette* palette = item.GetOwnColorPalette(data.ColorIndex);
    const ColorPalette::MaterialPtr material =
        palette ? palette->MaterialFor(data.IsHighlight) : Borrowed(sourceMaterial);
    if (!material)
        return nullptr;
    if (palette)
        PalettesManager::SetMaterialColor(*material, palette->SliderValue(), palette->ColorDataFor(data.IsHighlight));
    // The colour is set before this point because the always-lit material is obtained from the
    // coloured one.
    return item.Data().alwaysBright ? StylingItemLightController::GetAlwaysLitMaterial(*material) : material;
}

// Slots are looked up by attachment name, so an attachment counts only if a slot bears the same
// name. Pictures that a loose garment leaves out are listed too, as IsShownLoose is not asked.
std::vector<std::string> StylingItemSkeletonManager::GetSlotsList(const ItemBaseSO& item) const
{
    std::vector<std::string> names;
    for (const AttachmentData& data : item.Data().AttachmentsData)
        if (skeletonAnimation.Data()->FindSlot(data.AttachmentName) >= 0)
            names.push_back(data.AttachmentName);
    return names;
}

/// The index of the last rear slot that shows an attachment, or -1.
int StylingItemSkeletonManager::FindLastRearSlot(const ItemBaseSO& item) const
{
    int last = -1;
    // The item's order need not be that of the slots, hence the maximum: rear slots met as 7 and
    // then 3 still give 7.
    for (const AttachmentData& data : item.Data().AttachmentsData)
        if (IsShownLoose(item, data) && IsRear(data.AttachmentName))
            if (const int slot = skeletonAnimation.Data()->FindSlot(data.AttachmentName);
                slot >= 0 && skeletonAnimation.ShownBy(slot).attachment)
                last = std::max(last, slot);
    return last;
}

// The separator is switched off first and on again only at the end, so a garment without a rear
// slot, or with nothing in front of it, stays in one piece. With ten slots and a last rear slot of
// 4, the cut falls at slot 5; a last rear slot of 9 leaves no front and only logs a warning.
void StylingItemSkeletonManager::SeparateAfter(int lastRearSlot)
{
    skeletonRenderSeparator->SetEnabled(false);
    if (lastRearSlot < 0)
        return;
    const std::vector<engine::Slot>& slots = skeletonAnimation.Data()->Slots();
    const auto firstFront = static_cast<size_t>(lastRearSlot) + 1;
    if (firstFront == slots.size())
        return engine::LogWarning("Last rear slot is the final slot in the skeleton");
    skeletonRenderSeparator->SetCuts({slots[firstFront].name});
    // The single cut has to be set before the parts are fetched, since the first part is then the
    // rear and the last the front.
    SetUpPart(*skeletonRenderSeparator->Parts().front(), "Rear", kRearOrder);
    SetUpPart(*skeletonRenderSeparator->Parts().back(), "Front", kFrontOrder);
    skeletonRenderSeparator->SetEnabled(true);
}

// An own scale of all ones or all zeros counts as not set. So (0.8, 0.8, 1) is used as given,
// while (1, 1, 1) still gets the category's scale.
void StylingItemSkeletonManager::SetScale(const ItemBaseSO& item, engine::Transform& visual, Vec3 itemVisualScale,
                                          const FoldableStylingItemData* foldableData)
{
    if (itemVisualScale != Vec3(1, 1, 1) && itemVisualScale != Vec3())
        return TransformExtensions::SetScale(visual, itemVisualScale);
    const ItemizationData* scales = AvatarStylingDataManager::GetItemizationData();
    // Without scale data, or for a foldable garment that hangs as a sprite, the scale falls back
    // to 1.
    const bool isUnscaled = !scales || (foldableData && foldableData->HangsAsSprite());
    const float scale = isUnscaled ? 1 : scales->GetCategoryScale(item.GetCategory());
    TransformExtensions::SetScale(visual, {scale, scale, 1});
}

} // namespace VidorudIvode
