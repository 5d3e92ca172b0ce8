#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <vector>

namespace VidorudIvode {

/// How far an item overlaps a receiver's box, per axis.
struct OverlapInfo {
    engine::Vec2 OverlapCoefficient; // as a share of the required overlap
    engine::Vec2 OverlapDistance;

    bool HasEligibleOverlap() const { return OverlapCoefficient.x >= 1 && OverlapCoefficient.y >= 1; }
    bool HasOverlap() const { return OverlapDistance != engine::Vec2{}; }
};

/// A receiver: the trigger box over which other items must be released. Its object has the layer
/// and the tag "Overlap".
class OverlapInteraction : public engine::Component {
public:
    ItemBase* SelfItem() const { return selfItem.Get(); }
    int Priority() const { return priority; }
    OverlapCollider* GetOverlapCollider() const { return overlapCollider.Get(); }
    /// The actions that another item can trigger here.
    const std::vector<engine::Ref<ActionBase>>& GetActions() const;
    engine::Vec2 GetPos() const;

    /// Whether the action's overlap rule would be met with the item at that point.
    virtual bool IsEligible(ItemDraggable& item, engine::Vec2 targetPos, ActionBase& action) const;
    OverlapInfo GetOverlapInfo(const BoundsCollider& bounds, engine::Vec2 itemPos) const;
    bool HasPriorityOver(const OverlapInteraction& other) const;
    bool AdmitsSize(engine::Vec2 size) const;
    /// Wherever the item is.
    bool Admits(const ItemDraggable& item, ActionBase& action) const;

    /// Blocks the receiver (a closed lid or door). It is also blocked while its item's interactions are disabled.
    bool BlockInteraction = false;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    const ActionBase* FindNearestAvailableAction(ItemDraggable& item) const;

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
