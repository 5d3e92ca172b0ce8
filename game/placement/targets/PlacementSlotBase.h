#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// A fixed point that takes one kind of item.
class PlacementSlotBase : public PlacementBase {
public:
    Vec2 GetPlacePos(ItemBase&) const override { return placePos->GetTransform().Position().XY(); }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    bool IsEmpty() const;

    engine::Ref<engine::Object> placePos; // defaults to the placement's own object
};

} // namespace VidorudIvode
