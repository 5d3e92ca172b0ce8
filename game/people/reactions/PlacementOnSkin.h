#pragma once

#include "game/people/animation/data/AnimationData.h"
#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// A part of an avatar to which a plaster sticks where it is let go. The avatar plays `reaction`.
class PlacementOnSkin final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    Vec2 MiddleOf(const ItemBase& item) const;

    Vec2 radii{1, 1}; // of an ellipse around the placement
    engine::Ref<AnimationData> reaction;
};

} // namespace VidorudIvode
