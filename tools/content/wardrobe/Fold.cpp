/*
 * Turns one row of the fold table into the data that shows a garment folded. A row takes one of
 * four forms, and the first that is set decides, in the order pile, pair, picture, turn. The first
 * three name pictures of their own, while a turned garment reuses its skeleton and so depends on
 * the open size. FoldedSize gives the size before the garment's scale is applied.
 */
#include "tools/content/wardrobe/Fold.h"

#include <fmt/format.h>

#include <cmath>

namespace content {

using engine::Vec2;
using namespace VidorudIvode;

namespace {

constexpr engine::Vec3 kNearShoe{-0.42f, 0, 0}; // offset from the far shoe

FoldableStylingItemData PileData(const std::string& picture, const std::string& pattern)
{
    FoldableStylingItemData data{.BaseSpritePath = fmt::format("Folded/Piles/{}_c0", picture)};
    auto& overlays = data.colorChanger.AdditionalSpritePathsWithColors;
    if (!pattern.empty())
        overlays[fmt::format("Folded/Piles/{}_c1", pattern)] = nullptr;
    overlays[fmt::format("Folded/Piles/{}Trim", picture)] = nullptr;
    return data;
}

/// The base is the trim of the far shoe: its sole shows below its upper.
FoldableStylingItemData PairData(const std::string& picture, const std::string& pattern)
{
    const std::string upper = fmt::format("Folded/Pairs/{}_c0", picture);
    // The far shoe moves half the gap to the right, to x = 0.21. The near one then lies at 0.21 -
    // 0.42 = -0.21, so the pair is centred.
    FoldableStylingItemData data{.FoldableType = FoldableStylingItemType::ItemSpawnerPositionChanger,
                                 .BaseSpritePath = fmt::format("Folded/Pairs/{}Trim", picture),
                                 .BaseSpriteOffset = -kNearShoe.XY() / 2};
    auto& pieces = data.positionChanger.AdditionalSpritesData;
    pieces = {{.AssetPath = upper}, {.AssetPath = upper, .Position = kNearShoe}};
    if (!pattern.empty())
        pieces.push_back({.AssetPath = fmt::format("Folded/Pairs/{}_c1", pattern), .Position = kNearShoe});
    pieces.push_back({.AssetPath = data.BaseSpritePath, .Position = kNearShoe});
    return data;
}

FoldableStylingItemData PictureData(const std::string& picture)
{
    FoldableStylingItemData data{.BaseSpritePath = fmt::format("Folded/Pictures/{}", picture)};
    data.colorChanger.UseSpriteForHangingVisuals = true;
    data.colorChanger.HangingSpritePath = data.BaseSpritePath;
    return data;
}

} // namespace

FoldableStylingItemData Fold::DataFor(const WardrobeItem& item, Vec2 openSize) const
{
    if (!pile.empty())
        return PileData(pile, item.Text("pattern"));
    if (!pair.empty())
        return PairData(pair, item.Text("pattern"));
    if (!picture.empty())
        return PictureData(picture);
    // The open garment stands on its bottom centre, so a turn leaves it to one side and half below
    // the floor, and the offset brings it back. One of 2 by 3, turned by 90, covers x from -3 to 0
    // and y from -1 to 1; adding (1.5, 1) gives -1.5 to 1.5 and 0 to 2. For -90, copysign flips
    // the x offset.
    return {.FoldableType = FoldableStylingItemType::RotationChanger,
            .rotationChanger = {turn, {std::copysign(openSize.y / 2, turn), openSize.x / 2}},
            .UseSkeletonForFolded = true};
}

Vec2 Fold::FoldedSize(Vec2 openSize) const { return turn != 0 ? Vec2(openSize.y, openSize.x) : size; }

} // namespace content
