#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// Gives the items of a container the depth and order that they would have on the floor at that point.
class GlobalSortOrderController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnItemsLoaded();
    void OnItemPlacementStart(ItemBase& item, bool onSceneStart);
    void OnItemLanded(ItemDraggable& item);
    void Forget(ItemBase& item);

    engine::Ref<ItemsContainer> itemsContainer;
    bool isListening = false;
};

} // namespace VidorudIvode
