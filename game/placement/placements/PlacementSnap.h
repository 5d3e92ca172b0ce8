#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// Joins things side by side: one end of a block, where another block holds on.
class PlacementSnap final : public PlacementBase {
public:
    enum class Side { Left, Right };

    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    Side GetSide() const { return GetTransform().LocalPosition().x < 0 ? Side::Left : Side::Right; }
    ItemBase* GetSnappedItem() const;
    /// The item's first end of the other side, or none.
    PlacementSnap* GetOppositeSideSnapPlacement(const ItemBase& item) const;
    /// At its opposite end: the item stays behind when this block is picked up. False when it has none.
    bool TryToSetOppositeSideReleaseOnDragOption(const ItemBase& item, bool state) const;

    bool ReleaseOnParentDragStart = false;

    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    static constexpr float HEIGHT_INCREMENT = 0.01f; // so that neighbours never share a depth

    bool CanBePlacedInGrid(const ItemBase& item) const; // true unless both are bricks
    void OnItemSnapped(ItemBase& item, bool onSceneStart);
    void OnItemLeft(ItemBase& item);
    void OnDragStarted();
};

} // namespace VidorudIvode
