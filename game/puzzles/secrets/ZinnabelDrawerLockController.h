#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class ClickActionStateChanger;

/// A drawer that is open while every slot of its puzzle is as it should be.
class ZinnabelDrawerLockController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    struct LockPlacements {
        engine::Ref<ItemsContainer> Container;
        engine::Ref<PlacementBase> Placement;
        bool InvertCheck = false;                                // correct when empty
        std::vector<engine::Ref<engine::Object>> EnableObjects;  // shown while correct
        std::vector<engine::Ref<engine::Object>> DisableObjects; // shown while not
        engine::Ref<engine::Object> PlacementIncorrectPos;
        engine::Ref<engine::Object> PlacementCorrectPos;

        bool IsCorrect() const;
        void Show() const;
        void Fields(engine::FieldVisitor& f);
    };

    void OnItemsLoaded();
    void OnSlotChanged(ItemBase&) { Evaluate(true); }
    void Evaluate(bool byPlayer);

    std::vector<LockPlacements> lockPlacements;
    engine::Ref<ClickActionStateChanger> drawerStateChanger;
};

} // namespace VidorudIvode
