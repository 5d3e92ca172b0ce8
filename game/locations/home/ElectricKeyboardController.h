#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class ClickActionStateChanger;
class PlacementSpecificSpotWithDirection;
class PlacementStackable;

/// A keyboard that a tap unfolds and folds. Open, it has a top and a seat; it stays open while someone sits there.
class ElectricKeyboardController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    /// Where the visual stands and how large the receiver is, open or closed.
    struct Shape {
        engine::Vec2 position;
        engine::Vec2 overlapOffset;
        engine::Vec2 overlapSize;
    };

    void OnClickStateChanged(int state, bool playerClicked);
    void OnItemPlacedOnSeat(ItemBase& item);
    void OnItemLeftSeat(ItemBase& item);

    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
    engine::Ref<engine::Object> visualTransform;
    engine::Ref<PlacementStackable> placementStackable;
    engine::Ref<PlacementSpecificSpotWithDirection> seat;
    engine::Ref<OverlapCollider> overlapCollider;
    Shape closed;
    Shape open;
};

} // namespace VidorudIvode
