#pragma once

#include "game/placement/OverlapInteraction.h"

namespace VidorudIvode {

class SlidingDoorController;

/// Receives things as long as a sliding door leaves them enough room.
class SlidingDoorOverlapInteraction final : public OverlapInteraction {
public:
    bool IsEligible(ItemDraggable& item, engine::Vec2 targetPos, ActionBase& action) const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    const SlidingDoorController* ClosestDoor() const;
    bool IsOpenFor(const BoundsCollider& item) const;

    std::vector<engine::Ref<SlidingDoorController>> slidingDoors;
    float fullyOpenThreshold = 0; // the share of the opening that may be covered
    float maxOverlapXSize = 0;    // as much of the item must be clear of the leaf
};

} // namespace VidorudIvode
