#pragma once

#include "game/items/colliders/BoxColliderBase.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// All of an item: where fingers find it, and what is measured when it is let go. It steps back
/// behind what lies in the item's containers, so that fingers find that first.
class BoundsCollider final : public BoxColliderBase {
public:
    ClickPointerEvents* PointerEvents() const { return pointerEvents.Get(); }
    ItemsContainer* PlaceBehindContainer() const { return placeBehindContainer.Get(); }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    std::vector<engine::Ref<ItemsContainer>> Containers() const;
    void OnContentChanged(ItemBase& item);
    void UpdateDepth();

    engine::Ref<ClickPointerEvents> pointerEvents;
    engine::Ref<ItemsContainer> placeBehindContainer;
    std::vector<engine::Ref<ItemsContainer>> morePlacementContainers;
};

} // namespace VidorudIvode
