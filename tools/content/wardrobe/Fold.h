#pragma once

#include "game/people/clothes/FoldableStylingItemData.h"
#include "tools/content/wardrobe/WardrobeItem.h"

namespace content {

/// One row of "folds" in wardrobe/garments.json: how the garments of some cuts look when folded.
struct Fold {
    std::string pile;    // a picture in the garment's colour, on which others stack
    std::string pair;    // a picture that is shown twice, also while it is carried
    std::string picture; // the look of the loose garment, also while it is carried
    float turn = 0;      // without any: the garment lies on its side, turned by 90 or -90 degrees
    engine::Vec2 size;   // of the pictures, before the garment's scale

    static constexpr float kPileStep = 0.62f; // vertical step between stacked garments

    /// `openSize` is that of the hanging garment. The bounds are left to the caller.
    VidorudIvode::FoldableStylingItemData DataFor(const WardrobeItem& item, engine::Vec2 openSize) const;
    engine::Vec2 FoldedSize(engine::Vec2 openSize) const;
    bool LooksTheSameOpen() const { return !pair.empty() || !picture.empty(); }
};

} // namespace content
