#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {

class ClickActionShake;
class ClickActionStateChanger;

/// A table whose door opens when its logo is whole. Placed pieces become part of the picture.
class ZinnabelTableLockController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    struct PlacementRef {
        engine::Ref<ItemsContainer> Container;
        engine::Ref<engine::SpriteRenderer> Picture; // the piece as drawn into the table

        void Fields(engine::FieldVisitor& f);
    };

    void OnPiecePlaced(ItemBase& piece, bool onSceneStart);
    /// Merges the placed pieces. True when none is missing.
    bool Evaluate();

    std::vector<PlacementRef> placementLocks;
    engine::Ref<ClickActionStateChanger> doorStateChanger;
    engine::Ref<ClickActionShake> shakeEffect;
};

} // namespace VidorudIvode
