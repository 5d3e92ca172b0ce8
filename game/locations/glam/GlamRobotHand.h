#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/locations/glam/GlamRobotTypes.h"

namespace VidorudIvode {

class PlacementRobotHand;

/// One hand of a glam robot. What it holds takes part in no interactions.
class GlamRobotHand final : public engine::Component {
public:
    PlacementRobotHand* HandPlacement() const { return handPlacement.Get(); }
    ItemBase* GetCurrentItem() const; // also one that is still flying in
    /// Throws the held item, if any, to the floor.
    void RemoveCurrentItem(float xOffset);

    engine::Event<GlamRobotHandType, ItemBase*> OnItemChanged; // null: the item has left

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);

    GlamRobotHandType hand = GlamRobotHandType::LeftHand;
    engine::Ref<PlacementRobotHand> handPlacement;
};

} // namespace VidorudIvode
