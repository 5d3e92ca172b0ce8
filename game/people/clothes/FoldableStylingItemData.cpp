/*
 * Describes the folded look of a garment to the field visitor and loads the sprites that look is
 * built from. FoldableType decides which of the three nested records counts, and both overlay
 * loaders test it before they touch theirs. Each load goes through LoadSprite, which looks in the
 * Clothes bundle. The overlay loaders await one sprite at a time, so their results keep the order
 * in which the record lists the overlays.
 */
#include "game/people/clothes/FoldableStylingItemData.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "game/people/outfits/colors/ColorPalette.h"
#include "game/scenes/AssetsBundleWrapper.h"

using engine::Ref;
using engine::Sprite;
using engine::Task;

namespace VidorudIvode {

namespace {

// Taking the path by value gives this function its own string to move on to the loader, so the
// record it came from keeps its path.
Task<Ref<Sprite>> LoadSprite(std::string path)
{
    return AssetBundles::AssetsBundleWrapper::LoadAsset<Sprite>(std::move(path), AssetBundleNames::Clothes);
}

} // namespace

void FoldableItemSpawnerColorChangerData::Fields(engine::FieldVisitor& f)
{
    f("AdditionalSpritePathsWithColors", AdditionalSpritePathsWithColors);
    f("FoldedMainColor", FoldedMainColor);
    f("UseSpriteForHangingVisuals", UseSpriteForHangingVisuals);
    f("HangingSpritePath", HangingSpritePath);
}

void PositionChangerSpriteData::Fields(engine::FieldVisitor& f)
{
    f("AssetPath", AssetPath);
    f("Position", Position);
    f("OptionalPalette", OptionalPalette);
    f("IsFlipped", IsFlipped);
}

void FoldableItemSpawnerPositionChangerData::Fields(engine::FieldVisitor& f)
{
    f("AdditionalSpritesData", AdditionalSpritesData);
}

void FoldableItemRotationChangerData::Fields(engine::FieldVisitor& f)
{
    f("FoldedAngle", FoldedAngle);
    f("FoldedOffset", FoldedOffset);
}

void FoldableStylingItemData::Fields(engine::FieldVisitor& f)
{
    f("FoldableType", FoldableType);
    f("BaseSpritePath", BaseSpritePath);
    f("BaseSpriteOffset", BaseSpriteOffset);
    f("FoldedBoundsSize", FoldedBoundsSize);
    f("FoldedBoundsOffset", FoldedBoundsOffset);
    f("FoldableItemSpawnerColorChangerData", colorChanger);
    f("FoldableItemSpawnerPositionChangerData", positionChanger);
    f("FoldableItemRotationChangerData", rotationChanger);
    f("UseSkeletonForUnfolded", UseSkeletonForUnfolded);
    f("UseSkeletonForFolded", UseSkeletonForFolded);
    f("UseDressUpItemProvide", UseDressUpItemProvide);
}

bool FoldableStylingItemData::HasFoldedBounds() const
{
    // The default of minus infinity compares equal to itself, so an untouched record is recognised
    // exactly. Both axes must be unset, or both zero, to count as no bounds: {0, 0} gives false,
    // while {0, 2} gives true.
    const bool isUnset = FoldedBoundsSize.x == kUnset && FoldedBoundsSize.y == kUnset;
    return !isUnset && FoldedBoundsSize != engine::Vec2();
}

bool FoldableStylingItemData::HangsAsSprite() const
{
    // The flag can be set in a record of another type, where it has no meaning, so the type is
    // tested as well.
    return FoldableType == FoldableStylingItemType::ItemSpawnerColorChanger && colorChanger.UseSpriteForHangingVisuals;
}

Task<Ref<Sprite>> FoldableStylingItemData::LoadBaseSpriteAsync() const { return LoadSprite(BaseSpritePath); }

Task<Ref<Sprite>> FoldableStylingItemData::LoadHangingSpriteAsync() const
{
    return LoadSprite(colorChanger.HangingSpritePath);
}

Task<std::optional<FoldableStylingItemData::SpritesWithColors>>
FoldableStylingItemData::LoadAdditionalSpritesWithColorsAsync() const
{
    // None tells the caller that the garment is of another type. An empty list means the colour
    // type with no overlays, or with none that could be loaded.
    if (FoldableType != FoldableStylingItemType::ItemSpawnerColorChanger) {
        engine::LogInfo("No FoldableItemSpawnerData set");
        co_return std::nullopt;
    }
    SpritesWithColors loaded;
    // The path and palette are references into this record and stay in use across each co_await,
    // which is why the record has to outlive the task.
    for (const auto& [path, palette] : colorChanger.AdditionalSpritePathsWithColors)
        if (const Ref<Sprite> sprite = co_await LoadSprite(path))
            loaded.emplace_back(sprite, palette);
    co_return loaded;
}

Task<FoldableStylingItemData::SpritesWithPositions>
FoldableStylingItemData::LoadAdditionalSpritesWithPositionsAsync() const
{
    SpritesWithPositions loaded;
    // Here another type yields an empty list, which looks the same to the caller as a record
    // without overlays.
    if (FoldableType != FoldableStylingItemType::ItemSpawnerPositionChanger) {
        engine::LogInfo("No FoldableItemSpawnerPositionChangerData set");
        co_return loaded;
    }
    // A sprite that fails to load is skipped, so an index in the result need not match one in
    // AdditionalSpritesData: if the second of three is missing, result 1 is entry 2. Each sprite
    // is therefore paired with a copy of its own entry.
    for (const PositionChangerSpriteData& entry : positionChanger.AdditionalSpritesData)
        if (const Ref<Sprite> sprite = co_await LoadSprite(entry.AssetPath))
            loaded.emplace_back(sprite, entry);
    co_return loaded;
}

} // namespace VidorudIvode
