#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class DragControllerBase;
class PlacementHook;

/// A weight takes another on its own hook only while it hangs itself. Picked up, it drops those below it.
class ScienceWeightController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnPlaced(PlacementReactionData&) { UpdateHook(); }
    void UpdateHook();
    void OnDragStarted();
    void DropHangingWeight(ItemDraggable& weight, float aside) const;

    engine::Ref<ItemDraggable> selfItem;
    engine::Ref<DragControllerBase> dragController;
    engine::Ref<PlacementHook> placementHook;
    engine::Ref<ItemsContainer> hookContainer;

    engine::Ref<ItemBase> lastContainerItem; // what it last hung from or stood on
};

} // namespace VidorudIvode
