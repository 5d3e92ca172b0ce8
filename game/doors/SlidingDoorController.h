#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class ClickActionStateChanger;

/// One panel that slides sideways. State 0 of its state changer is closed, every other state open.
class SlidingDoorController final : public engine::Component {
public:
    BoundsCollider* GetBoundsCollider() const { return boundsCollider.Get(); } // travels with the panel

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    static constexpr float OFFSET_Z_VALUE = -0.0001f; // an open panel lies in front of its neighbour

    void OnStateChanged(int state, bool playerClicked);

    engine::Ref<engine::Object> doorParent;
    engine::Ref<BoundsCollider> boundsCollider;
    float openedXPos = 0;
    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
    bool shouldBlockOtherDoors = false; // while this one is open
    engine::Ref<ClickPointerEvents> otherDoorsClickPointerEvents;
    std::vector<engine::Ref<OverlapInteraction>> closedBlockInteractions;
    std::vector<engine::Ref<ItemsContainer>> containersBehindDoors;

    float xStartPos = 0;
};

} // namespace VidorudIvode
