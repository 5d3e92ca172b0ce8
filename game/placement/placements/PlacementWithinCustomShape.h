#pragma once

#include "game/placement/placements/CustomShape.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"

namespace VidorudIvode {

/// An area of any shape. An item goes to the nearest point where the shape is wide enough for it.
class PlacementWithinCustomShape final : public PlacementWithinAreaBase, public IAreaWithDepth {
public:
    const CustomShape& PlacementShape() const { return *customShape; }

    Vec2 GetCenterPos() const override { return customShape->GetCenterPosition(); }
    float GetPlacementAreaMaxWidth() const override { return customShape->GetMaxWidth(); }
    Vec2 GetAreaPlacePos(ItemBase& item) const override;
    float GetTopY() const override { return customShape->GetYBounds().y; }
    float GetBottomY() const override { return customShape->GetYBounds().x; }
    void FlipOrientation(bool isFlipped) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    bool IsFullyInside(Vec2 pos, float width) const;

    engine::Ref<CustomShape> customShape;
};

} // namespace VidorudIvode
