#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <vector>

namespace VidorudIvode {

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
    bool HasPriorityOver(const OverlapInteraction& other) const;

    bool BlockInteraction = false; // closed to all

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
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
