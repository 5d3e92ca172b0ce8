#pragma once

#include "game/items/colliders/BoxColliderBase.h"

namespace VidorudIvode {

/// An item's footprint: a flat box that needs free space on the floor.
class GroundCollider final : public BoxColliderBase {
public:
    /// Sets the width to that of the item when it is not dragged. Call it when the bounds have changed.
    void ApplyCorrectSize();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    engine::Ref<BoundsCollider> boundsCollider;
};

/// The box over which another item must be released for this one to receive it.
class OverlapCollider final : public BoxColliderBase {};

} // namespace VidorudIvode
