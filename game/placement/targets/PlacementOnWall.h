#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// A region of wall where pictures and garlands stay wherever they are let go.
class PlacementOnWall final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;
    Vec2 GetMiddleOf(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<BoxColliderBase> placementArea;
};

} // namespace VidorudIvode
