#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// Puts items on a horizontal line that is centred on the placement.
class PlacementInLine : public PlacementBase {
public:
    Vec2 GetPlacePos(ItemBase& item) const override;
    Vec2 GetMiddleOf(ItemBase& item) const override { return GetPlacePos(item); }

    float Width() const { return width; }
    void SetWidth(float newWidth) { width = newWidth; }
    Vec2 GetLeftBound() const { return GetTransform().Position().XY() - Vec2{width / 2, 0}; }
    Vec2 GetRightBound() const { return GetTransform().Position().XY() + Vec2{width / 2, 0}; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    float width = 0;
};

/// The line inside a suitcase of the interface, which some items refuse.
class PlacementUILuggage final : public PlacementInLine {
public:
    bool CanInteractWith(ItemBase& item) const override;
};

} // namespace VidorudIvode
