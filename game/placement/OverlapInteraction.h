#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <vector>

namespace VidorudIvode {

/// How much of an item lies over a receiving box, to each side.
struct OverlapInfo {
    engine::Vec2 OverlapCoefficient; // as a share of what is needed
    engine::Vec2 OverlapDistance;

    bool HasEligibleOverlap() const { return OverlapCoefficient.x >= 1 && OverlapCoefficient.y >= 1; }
    bool HasOverlap() const { return OverlapDistance != engine::Vec2{}; }
};

/// Where an item receives others: a box that they must be let go over. It stands on the layer and
/// under the tag "Overlap".
class OverlapInteraction : public engine::Component {
public:
    ItemBase* SelfItem() const { return selfItem.Get(); }
    int Priority() const { return priority; }
    OverlapCollider* GetOverlapCollider() const { return overlapCollider.Get(); }
    /// What another item may set off here.
    const std::vector<engine::Ref<ActionBase>>& GetActions() const;
    engine::Vec2 GetPos() const;

    /// Whether it admits the action, if the item stood at that point.
    virtual bool IsEligible(ItemDraggable& item, engine::Vec2 targetPos, ActionBase& action) const;
    OverlapInfo GetOverlapInfo(const BoundsCollider& bounds, engine::Vec2 itemPos) const;
    bool HasPriorityOver(const OverlapInteraction& other) const;

    /// Closed to all: a lid, a door. It is also closed while its item takes part in nothing.
    bool BlockInteraction = false;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    const ActionBase* FindNearestAvailableAction(ItemDraggable& item) const;
    bool AdmitsSize(engine::Vec2 size) const;

    int priority = 0;
    bool returnOnlyNearestAction = false;
    bool useSpecificActions = false;
    std::vector<engine::Ref<ActionBase>> specificActions;
    bool allowOnlySmallerWidth = false;
    bool useSizeLimit = false;
    engine::Vec2 sizeLimit;
    bool useMinSize = false;
    engine::Vec2 minSize;
    engine::Ref<OverlapCollider> overlapCollider;
    engine::Ref<ItemBase> selfItem;
};

} // namespace VidorudIvode
