#pragma once

#include "engine/reflection/Dictionary.h"
#include "game/core/names/AudioClipName.h"
#include "game/home/catalogue/DecorEnums.h"
#include "game/home/paint/ColorPalette.h"

namespace VidorudIvode::HomeCustomization {

/// None is the plain surface.
ENGINE_ENUM(TexturePattern, None = 0, Square = 1, Brick = 2, Hexagon = 3, Wood = 4, Leaves = 5, Fishtail = 6,
            BigSquare = 7, Chess = 8, Lino = 9, WoodEdge = 10, SmallTile = 11, GamerPattern = 12, BricksDamaged = 13,
            Pine = 14, StoneTile = 15, GreyTile = 16, CrossedWood = 17, BloomTile = 18, WoodTile = 19,
            SmallLongTile = 20, StrippedTile = 21, Gradient = 22, BloomCubeMosaic = 23, BloomCubes = 24,
            BloomFlowers = 25, BloomOrnament = 26, CrossedGlossyTile = 27, ScallopTile = 28)

/// One look of a wall or floor: a wallpaper, a flooring or a plain paint.
class RoomSurfaceProperties final : public engine::Asset {
public:
    engine::Ref<ColorPalette> Palette;
    DecorCategory Type = DecorCategory::Paint; // Paint fits walls and floors
    TexturePattern TexturePatternType = TexturePattern::None;
    SoundSystem::AudioClipName DecorateAudio = SoundSystem::AudioClipName::SFX_HomeLayingTiles;

    void Fields(engine::FieldVisitor& f) override;
};

/// The template of each pattern, for the walls or the floors of one home.
class HomeCustomizationPrefabReferences final : public engine::Asset, public engine::Checked {
public:
    ENGINE_NESTED_ENUM(HomeAreaType, HomeArea1 = 0, RiversideCottageFloor1 = 1, RiversideCottageFloor2 = 2)

    /// Empty for a pattern that it does not have.
    std::string GetName(TexturePattern pattern) const;
    /// Ignores case; None for an unknown name.
    TexturePattern GetTypeByName(std::string_view name) const;
    /// In the Decor bundle.
    std::string GetFullPath(std::string_view name) const;
    std::string GetFullPath(TexturePattern pattern) const { return GetFullPath(GetName(pattern)); }

    std::vector<std::string> FindFaults() const override;
    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr const char* DIRECTORY_PATH = "Assets/Prefabs/Item/HomeAreaItems/WallsFloors/";
    static constexpr const char* FILE_EXTENSION_SUFFIX = ".prefab";

    HomeAreaType homeAreaType = HomeAreaType::HomeArea1;
    engine::Dictionary<TexturePattern, std::string> prefabNameByTypeMap;
};

} // namespace VidorudIvode::HomeCustomization
