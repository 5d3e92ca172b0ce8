#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Dictionary.h"
#include "engine/reflection/Enum.h"
#include "engine/time/Routine.h"
#include "game/people/outfits/Forward.h"

#include <limits>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {
class FieldVisitor;
class Sprite;
} // namespace engine

namespace VidorudIvode {

/// The folded look: a base sprite with tinted overlays, one with overlays at positions, or the skeleton turned.
ENGINE_ENUM(FoldableStylingItemType, ItemSpawnerColorChanger = 0, ItemSpawnerPositionChanger = 1, RotationChanger = 2)

struct FoldableItemSpawnerColorChangerData {
    engine::Dictionary<std::string, engine::Ref<ColorPalette>> AdditionalSpritePathsWithColors;
    engine::Ref<ColorPalette> FoldedMainColor; // a designer's note: the base takes the item's own colours
    bool UseSpriteForHangingVisuals = false;   // in place of the skeleton
    std::string HangingSpritePath;

    void Fields(engine::FieldVisitor& f);
};

struct PositionChangerSpriteData {
    std::string AssetPath;
    engine::Vec3 Position;
    engine::Ref<ColorPalette> OptionalPalette; // when the sprite's name has no colour index of the item
    bool IsFlipped = false;

    void Fields(engine::FieldVisitor& f);
};

struct FoldableItemSpawnerPositionChangerData {
    std::vector<PositionChangerSpriteData> AdditionalSpritesData; // the rearmost first

    void Fields(engine::FieldVisitor& f);
};

struct FoldableItemRotationChangerData {
    float FoldedAngle = 0;
    engine::Vec2 FoldedOffset;

    void Fields(engine::FieldVisitor& f);
};

/// How the folded look of a garment is made. Paths are those of the Clothes bundle. A copy shares only the palettes.
struct FoldableStylingItemData {
    using SpritesWithColors = std::vector<std::pair<engine::Ref<engine::Sprite>, engine::Ref<ColorPalette>>>;
    using SpritesWithPositions = std::vector<std::pair<engine::Ref<engine::Sprite>, PositionChangerSpriteData>>;
    static constexpr float kUnset = -std::numeric_limits<float>::infinity();

    FoldableStylingItemType FoldableType = FoldableStylingItemType::ItemSpawnerColorChanger;
    std::string BaseSpritePath;
    engine::Vec2 BaseSpriteOffset;
    engine::Vec2 FoldedBoundsSize{kUnset, kUnset};
    engine::Vec2 FoldedBoundsOffset;
    FoldableItemSpawnerColorChangerData colorChanger; // of these three, only that of its type is read
    FoldableItemSpawnerPositionChangerData positionChanger;
    FoldableItemRotationChangerData rotationChanger;
    bool UseSkeletonForUnfolded = true; // as the item's icon
    bool UseSkeletonForFolded = false;
    bool UseDressUpItemProvide = false;

    bool HasFoldedBounds() const;
    bool HangsAsSprite() const;
    /// Also while it is carried, held or on a hook.
    bool IsAlwaysFolded() const { return FoldableType == FoldableStylingItemType::ItemSpawnerPositionChanger; }

    // The record must outlive these loads, as that of an asset does. Missing sprites are left out.
    engine::Task<engine::Ref<engine::Sprite>> LoadBaseSpriteAsync() const;
    engine::Task<engine::Ref<engine::Sprite>> LoadHangingSpriteAsync() const;
    /// None unless it is of the colour kind.
    engine::Task<std::optional<SpritesWithColors>> LoadAdditionalSpritesWithColorsAsync() const;
    engine::Task<SpritesWithPositions> LoadAdditionalSpritesWithPositionsAsync() const;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
