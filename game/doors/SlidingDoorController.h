#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// One leaf of a door that slides sideways.
class SlidingDoorController final : public engine::Component {
public:
    BoundsCollider* GetBoundsCollider() const { return boundsCollider.Get(); } // travels with the leaf

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<BoundsCollider> boundsCollider;
};

} // namespace VidorudIvode
