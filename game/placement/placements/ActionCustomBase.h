#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/items/colliders/BoxColliderBase.h"

namespace VidorudIvode {

/// Gives an item a base width for placement that differs from its full width.
class ActionCustomBase final : public FlagAction {
public:
    const BoxColliderBase& BoxCollider() const { return *boxCol; }

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<BoxColliderBase> boxCol;
};

} // namespace VidorudIvode
