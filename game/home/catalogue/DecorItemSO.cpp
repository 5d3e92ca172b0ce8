/*
 * Describes a catalogue entry and answers questions about it: its pictures, the path of its
 * template, its palettes and the tabs it is listed under. The Fields methods tie the data members
 * to the names a field visitor sees. The remaining methods only read those members and compute
 * their answer on each call. Icon paths start from AttachmentsData, which joins the entry's own
 * parts with those of an optional shared drawing.
 */
#include "game/home/catalogue/DecorItemSO.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "game/core/names/SceneNames.h"
#include "game/home/items/HomeAreaItemLoader.h"
#include "game/home/paint/RoomSurfaceProperties.h"
#include "game/scenes/AssetBundleController.h"

#include <algorithm>

namespace VidorudIvode::HomeCustomization {

void IconData::Fields(engine::FieldVisitor& f)
{
    f("IconAnchoredPosition", IconAnchoredPosition);
    f("IconSizeDelta", IconSizeDelta);
    f("RotationY", RotationY);
    f("RotationZ", RotationZ);
    f("IconChildIndex", IconChildIndex);
    f("CustomPath", CustomPath);
    f("IconScale", IconScale);
    f("IconMaterial", IconMaterial);
}

void AttachmentData::Fields(engine::FieldVisitor& f)
{
    f("IsHighlight", IsHighlight);
    f("IsIconPart", IsIconPart);
    f("ImageName", ImageName);
    // The visitor sees the name IconData, while the member is called Layout. Below,
    // AttachmentsData, RoomType and path differ from their members in the same way, so renaming a
    // member need not change its field name.
    f("IconData", Layout);
    f("IsSVGFormat", IsSVGFormat);
    f("PartType", PartType);
}

void DecorDrawing::Fields(engine::FieldVisitor& f) { f("AttachmentsData", AttachmentsData); }

void ItemSpawnLimitSO::Fields(engine::FieldVisitor& f) { f("SpawnLimit", SpawnLimit); }

void DecorItemSO::Fields(engine::FieldVisitor& f)
{
    f("AttachmentsData", ownAttachments);
    f("drawing", drawing);
    f("PrefabName", PrefabName);
    f("SurfaceProperties", SurfaceProperties);
    f("Categories", Categories);
    f("Category", Category);
    f("RoomType", Room);
    f("IsSceneSpecific", IsSceneSpecific);
    f("SpecificScenes", SpecificScenes);
    f("SpawnLimit", SpawnLimit);
    f("IsDraggable", IsDraggable);
    f("ColorPalettes", ColorPalettes);
    f("IconParentScale", IconParentScale);
    f("IncludeInCustomization", IncludeInCustomization);
    f("IconAnchoredPosition", IconAnchoredPosition);
    f("path", thumbnailFolder);
}

std::vector<AttachmentData> DecorItemSO::AttachmentsData() const
{
    // The result is a fresh copy on each call: changing it does not change the entry, and pointers
    // into it last only as long as the copy.
    std::vector<AttachmentData> all = ownAttachments;
    if (drawing)
        all.insert(all.end(), drawing->AttachmentsData.begin(), drawing->AttachmentsData.end());
    return all;
}

std::string DecorItemSO::GetIconPath(const AttachmentData& attachment) const
{
    const std::string& custom = attachment.Layout.CustomPath;
    // A custom path is used whole, with no folder or extension added. Otherwise the folder Beds/
    // and the image Oak give the thumbnails path followed by Beds/Oak.png. Without its closing
    // slash the folder would run into the name, as BedsOak.png.
    return custom.empty() ? PATH_ITEM_THUMBNAILS + thumbnailFolder + attachment.ImageName + PNG_EXTENSION : custom;
}

std::string DecorItemSO::GetPathByIndex(size_t index) const
{
    const std::vector<AttachmentData> all = AttachmentsData();
    // The index counts through both sources: with two parts of its own and two in the drawing,
    // index 3 is the drawing's second. Past the end the path is empty.
    return index < all.size() ? GetIconPath(all[index]) : std::string();
}

std::string DecorItemSO::GetPrefabPath() const
{
    return IsDraggable ? AssetBundleController::DraggableItemPath(PrefabName, false)
                       : HomeAreaItemLoader::ITEMS_PATH + PrefabName + HomeAreaItemLoader::PREFAB_EXTENSION;
}

ColorPalette* DecorItemSO::GetColorPalette(int index) const
{
    // std::ssize keeps the comparison signed, so a negative index is refused before the cast could
    // turn it into a huge one. A palette slot left empty also yields null.
    return index >= 0 && index < std::ssize(ColorPalettes) ? ColorPalettes[static_cast<size_t>(index)].Get() : nullptr;
}

bool DecorItemSO::IsListedUnder(RoomType room, DecorCategory category) const
{
    // Looks at the Categories listings, not at the Category and Room fields. An entry listed as
    // Bedroom with Lights is found under Bedroom and under WallsFloors for Lights, but not under
    // Kitchen.
    return std::ranges::any_of(Categories, [&](const auto& listing) {
        return listing.second == category && (room == RoomType::WallsFloors || listing.first == room);
    });
}

} // namespace VidorudIvode::HomeCustomization
