#pragma once

#include "game/items/colliders/BoxColliderBase.h"

namespace VidorudIvode {

/// The feet of an item: a flat box, which must find room on the floor.
class GroundCollider final : public BoxColliderBase {
public:
    /// As wide as the item is when nobody carries it. Call it when the bounds have changed.
    void ApplyCorrectSize();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    engine::Ref<BoundsCollider> boundsCollider;
};

/// Where another item must be let go for this one to receive it.
class OverlapCollider final : public BoxColliderBase {};

} // namespace VidorudIvode
