/*
 * Draws one style as sprites on a head and tints them with palettes. SetColors drives the work:
 * the first call for a category creates its sprites through AddRenderers, and later calls only
 * change colours on the materials. The skeleton data supplies position and draw order, so figure
 * and head must be set before the first colouring. The palettes drawn last are kept for each item,
 * for use when the style is applied.
 */
#include "game/locations/glam/GlamRobotHairstyleEntry.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/skeleton/SkeletonData.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

namespace VidorudIvode {

namespace {

constexpr std::string_view kHeadBone = "head";
constexpr std::string_view kHeadSlot = "head_01";
constexpr float kGradientReach = 4; // picture heights below a picture, so that it shows only a hint of the light shade

/// In the setup pose, where no bone on the head is turned or scaled.
engine::Vec2 OffsetFromHead(const engine::SkeletonData& figure, int slot)
{
    engine::Vec2 offset;
    const int headBone = figure.FindBone(kHeadBone);
    // Adds up the offsets from the slot's bone to the head, leaving out the head's own: a bone at
    // (1, 2) under one at (0, 5) on the head gives (1, 7). Without the head among its ancestors,
    // the walk ends past the root.
    for (int index = figure.Slots()[static_cast<size_t>(slot)].bone; index >= 0 && index != headBone;) {
        const engine::Bone& bone = figure.Bones()[static_cast<size_t>(index)];
        offset += engine::Vec2(bone.setup[0], bone.setup[1]);
        index = bone.parent;
    }
    return offset;
}

} // namespace

void GlamRobotHairstyleEntry::Fields(engine::FieldVisitor& f)
{
    f("HairstyleName", hairstyleName);
    f("associatedItems", associatedItems);
    f("additionalItemUnlock", additionalItemUnlock);
    f("figure", figure);
    f("head", head);
}

std::vector<engine::Ref<ItemBaseSO>> GlamRobotHairstyleEntry::GetItemUnlockList() const
{
    std::vector<engine::Ref<ItemBaseSO>> items = associatedItems;
    if (additionalItemUnlock)
        items.push_back(additionalItemUnlock);
    return items;
}

void GlamRobotHairstyleEntry::AddRenderers(const ItemBaseSO& item)
{
    // This lookup creates the category's list even if no sprite follows, so SetColors won't try to
    // build it again.
    std::vector<HairstyleRenderer>& renderers = hairRenderers[item.GetCategory()];
    const auto skin = figure->FindSkin(item.Data().SkinName);
    for (const AttachmentData& data : item.Data().AttachmentsData) {
        // An attachment that the skin lacks is passed over, and the rest of the item is still
        // drawn.
        const engine::Skin::Entry* entry = skin ? skin->FindFirst(data.GetAttachmentName(item.GetCategory())) : nullptr;
        if (!entry)
            continue;
        engine::Object& picture = engine::NewObject(data.AttachmentName, head.Get());
        picture.GetTransform().SetLocal({OffsetFromHead(*figure, entry->slot), 0}, {}, {1, 1, 1});
        auto& renderer = picture.Add<engine::SpriteRenderer>();
        engine::Sprite* sprite = item.GetSprite(data);
        renderer.SetSprite(sprite);
        // Order is counted from the head's slot: if that is 10, slot 13 gets 3 and lies in front,
        // while slot 7 gets -3 and lies behind.
        renderer.SetOrder(entry->slot - figure->FindSlot(kHeadSlot));
        // Pictures with a fixed colour are shown but not listed, so SetColors never tints them.
        if (data.IsImmutableColor() || !sprite)
            continue;
        const float height = sprite->SizeInPixels().y;
        // For a sprite 200 pixels high the limits are -800 and 200, so the picture covers only the
        // top fifth of the range.
        AttachmentHandlerExtensions::SetMaterialSettings(renderer.OwnMaterial(), *sprite,
                                                         {-kGradientReach * height, height});
        renderers.push_back({renderer, static_cast<size_t>(data.ColorIndex), data.IsHighlight});
    }
}

void GlamRobotHairstyleEntry::SetColors(const HairColors& colors)
{
    currentPaletteData.clear();
    for (const engine::Ref<ItemBaseSO>& item : associatedItems) {
        if (!hairRenderers.Contains(item->GetCategory()))
            AddRenderers(*item);
        const HairPalettes* palettes = colors.Find(item->GetCategory());
        // Without palettes the item's sprites keep their present tint, and the item is absent from
        // GetItemsWithPalettes until a later colouring supplies some.
        if (!palettes || palettes->empty())
            continue;
        for (const auto& [renderer, colorIndex, isHighlight] : hairRenderers[item->GetCategory()]) {
            // An index beyond the list takes the first palette: index 2 with a single palette uses
            // 0.
            const ColorPalette& palette = *(*palettes)[colorIndex < palettes->size() ? colorIndex : 0];
            const ColorData& shades = palette.ColorDataFor(isHighlight);
            renderer->OwnMaterial().SetColor(ColorPalette::kTintProperty, shades.MainColor);
            renderer->OwnMaterial().SetColor("_BottomColor", shades.LightShade);
        }
        currentPaletteData[item->Hold()] = *palettes;
    }
}

} // namespace VidorudIvode
