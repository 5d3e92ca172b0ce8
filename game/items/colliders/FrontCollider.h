#pragma once

#include "game/items/colliders/BoxColliderBase.h"

namespace VidorudIvode {

/// The touch area of a basket's or bag's front, from the foot up to the rim. It lies before the contents, which can be
/// touched where they look out of the top.
class FrontCollider final : public BoxColliderBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<BoxColliderBase> bounds; // of the whole item
    engine::Ref<BoxColliderBase> inside; // its top is the rim
};

} // namespace VidorudIvode
