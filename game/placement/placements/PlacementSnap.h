#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// One end of a block, where another block can snap on side by side.
class PlacementSnap final : public PlacementBase {
public:
    enum class Side { Left, Right };

    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    Side GetSide() const { return GetTransform().LocalPosition().x < 0 ? Side::Left : Side::Right; }
    ItemBase* GetSnappedItem() const;
    /// The item's first snap on the opposite side, or null.
    PlacementSnap* GetOppositeSideSnapPlacement(const ItemBase& item) const;
    /// Sets ReleaseOnParentDragStart on the item's opposite snap. False if it has no such snap.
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
