/*
 * Declares a placement that puts whatever it accepts at one fixed point, regardless of the item.
 */
#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// A frame that takes pictures.
class PlacementPictureFrame final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    // Needs placementPos to be set, as it is read without a check.
    Vec2 GetPlacePos(ItemBase&) const override { return placementPos->GetTransform().Position().XY(); }

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Object> placementPos;
};

} // namespace VidorudIvode
