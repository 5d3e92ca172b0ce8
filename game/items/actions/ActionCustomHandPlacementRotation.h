#pragma once

#include "game/items/actions/ActionFullyRotate.h"

namespace VidorudIvode {

/// The one pose that an item takes in a hand. It wins over the hand rotation of an ActionFullyRotate.
class ActionCustomHandPlacementRotation final : public ItemOrientationAction {
public:
    void OnHandPlacementAction() { Apply(customRotation, true, ROTATION_DURATION); }
    engine::Vec2 GetBoundsForRotation(ItemRotation) const { return customRotation.BoundsSize; }

    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr float ROTATION_DURATION = 0.01f;

    RotationParams customRotation;
};

} // namespace VidorudIvode
