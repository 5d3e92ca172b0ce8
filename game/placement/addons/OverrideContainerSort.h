#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// Draws the items of a container by their own place in the room instead of as part of its owner,
/// except while the owner is carried.
class OverrideContainerSort final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnItemPlacedAction(ItemBase& item, bool onSceneStart);
    void OnItemRemovedAction(ItemBase& item);
    void OnItemPlaced(ItemBase& item);
    void OnDraggingStartedAction();
    void OnSelfItemPlacedAction();

    engine::Ref<ItemBase> selfItem;
    engine::Ref<DragControllerBase> selfDragController; // null for a fixed owner
    engine::Ref<ItemsContainer> container;
};

} // namespace VidorudIvode
