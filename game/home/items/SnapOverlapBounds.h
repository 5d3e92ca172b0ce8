#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class BoxCollider;
}

namespace VidorudIvode::HomeCustomization {

class ItemSnapPlacementControllerBase;

ENGINE_ENUM(SnappableItemType, None = 0, Cabinet = 1)

/// A zone beside which dragged furniture snaps: around another piece, or fixed in the room. Its box is a
/// trigger on the layer "SnapBounds" with the tag "SnapOverlap".
class SnapOverlapBounds final : public engine::Component {
public:
    /// Null for a fixed zone.
    ItemSnapPlacementControllerBase* ItemSnapPlacementController() const { return itemSnapPlacementController.Get(); }
    /// The box to line up with: the owner's obstacle, or the zone itself.
    engine::BoxCollider& GetSelfObstacleCollider() const;

    bool AllowOnlySameItemSnap() const { return allowOnlySameItemSnap; }
    bool HasEligibleItemOfType(SnappableItemType kind) const;
    float SnappingDistance() const { return snappingDistance; }
    float SnapReleaseDistance() const { return snapReleaseDistance; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::BoxCollider> col;
    engine::Ref<ItemSnapPlacementControllerBase> itemSnapPlacementController;
    bool allowOnlySameItemSnap = false;
    std::vector<SnappableItemType> snapEligibleTypes; // empty: all
    float snappingDistance = 1.5f;
    float snapReleaseDistance = 2.5f;
};

} // namespace VidorudIvode::HomeCustomization
