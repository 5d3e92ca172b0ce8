#pragma once

#include "game/placement/OverlapInteraction.h"

namespace VidorudIvode {

class SlidingDoorController;

/// A receiver that accepts items only while a sliding door is open far enough.
class SlidingDoorOverlapInteraction final : public OverlapInteraction {
public:
    bool IsEligible(ItemDraggable& item, engine::Vec2 targetPos, ActionBase& action) const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    const SlidingDoorController* ClosestDoor() const;
    bool IsOpenFor(const BoundsCollider& item) const;

    std::vector<engine::Ref<SlidingDoorController>> slidingDoors;
    float fullyOpenThreshold = 0; // fraction of the opening that may be covered
    float maxOverlapXSize = 0;    // item width that must be clear of the door
};

} // namespace VidorudIvode
