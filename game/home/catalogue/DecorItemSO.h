#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Dictionary.h"
#include "game/core/names/Forward.h"
#include "game/home/Forward.h"
#include "game/home/catalogue/DecorEnums.h"
#include "game/home/paint/ColorPalette.h"

namespace VidorudIvode::HomeCustomization {

/// The layout of one part of an icon, in canvas pixels.
struct IconData {
    engine::Vec2 IconAnchoredPosition;
    engine::Vec2 IconSizeDelta{240, 240};
    float RotationY = 0;
    float RotationZ = 0;
    int IconChildIndex = 0;
    std::string CustomPath; // of the picture; empty: below the thumbnails folder
    float IconScale = 1;
    engine::Ref<engine::Material> IconMaterial;

    void Fields(engine::FieldVisitor& f);
};

/// One picture of an icon.
struct AttachmentData {
    bool IsHighlight = false;
    bool IsIconPart = true;
    std::string ImageName;
    IconData Layout;
    bool IsSVGFormat = false; // only such parts take the palette's colours
    PaintablePartType PartType = PaintablePartType::NonPaintable;

    void Fields(engine::FieldVisitor& f);
};

/// The icon parts that the content builder makes of a NAME.parts.svg.
class DecorDrawing final : public engine::Asset {
public:
    std::vector<AttachmentData> AttachmentsData;

    void Fields(engine::FieldVisitor& f) override;
};

/// The most copies of an entry that one home may hold.
class ItemSpawnLimitSO final : public engine::Asset {
public:
    int SpawnLimit = 0;

    void Fields(engine::FieldVisitor& f) override;
};

/// One entry of the decor catalogue.
class DecorItemSO final : public engine::Asset {
public:
    /// Its own parts, then those of its drawing.
    std::vector<AttachmentData> AttachmentsData() const;
    /// In the Decor bundle.
    std::string GetIconPath(const AttachmentData& attachment) const;
    std::string GetPathByIndex(size_t index) const;
    /// In the Items bundle if IsDraggable, else in the Decor bundle.
    std::string GetPrefabPath() const;

    bool HasColorPalettes() const { return !ColorPalettes.empty(); }
    ColorPalette* GetColorPalette(int index) const; // null out of range
    bool IsWallsOrFloorsItem() const
    {
        return Category >= DecorCategory::Wallpapers && Category <= DecorCategory::Paint;
    }
    /// WallsFloors lists it if any room has it under that category.
    bool IsListedUnder(RoomType room, DecorCategory category) const;

    std::string PrefabName;
    engine::Ref<RoomSurfaceProperties> SurfaceProperties; // of wall, floor and paint entries
    engine::Dictionary<RoomType, DecorCategory> Categories;
    // Where the panel opens when such an item is selected in the room.
    DecorCategory Category = DecorCategory::None;
    RoomType Room = RoomType::WallsFloors;
    bool IsSceneSpecific = false;
    std::vector<SceneNames> SpecificScenes;
    engine::Ref<ItemSpawnLimitSO> SpawnLimit; // null: unlimited
    bool IsDraggable = false;                 // an ordinary play item, not furniture
    std::vector<engine::Ref<ColorPalette>> ColorPalettes;
    float IconParentScale = 1;
    bool IncludeInCustomization = true;
    engine::Vec2 IconAnchoredPosition;

    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr const char* PATH_ITEM_THUMBNAILS = "Assets/Sprites/Areas/HomeArea/Thumbnails/";
    static constexpr const char* PNG_EXTENSION = ".png";

    std::vector<AttachmentData> ownAttachments;
    engine::Ref<DecorDrawing> drawing;
    std::string thumbnailFolder; // with its closing slash
};

} // namespace VidorudIvode::HomeCustomization
