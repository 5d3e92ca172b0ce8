#pragma once

#include "game/items/colliders/BoxColliderBase.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// An item's bounding box, used for touches and for overlap tests on drop. It moves back in z behind the items in the
/// item's containers, so that those are touched first.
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
