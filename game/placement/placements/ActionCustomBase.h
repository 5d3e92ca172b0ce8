#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/items/colliders/BoxColliderBase.h"

namespace VidorudIvode {

/// Says how wide an item is where it stands, if that differs from all of it.
class ActionCustomBase final : public FlagAction {
public:
    const BoxColliderBase& BoxCollider() const { return *boxCol; }

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<BoxColliderBase> boxCol;
};

} // namespace VidorudIvode
