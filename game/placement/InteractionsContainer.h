#pragma once

#include "engine/core/Vec.h"
#include "game/items/actions/ActionBase.h"
#include "game/placement/InteractionInfo.h"

#include <functional>
#include <vector>

namespace VidorudIvode {

/// Interactions in the order in which they came. Starting and stopping them may change the list,
/// so walks are over copies.
class InteractionsContainer {
public:
    using List = std::vector<InteractionInfo>;

    const List& Interactions() const { return interactions; }
    bool HasInteraction(const InteractionInfo& info) const;
    bool HasItem(const ItemBase& item) const;

    void Add(const InteractionInfo& info);
    void Remove(const OverlapInteraction& overlap); // without stopping anything
    void Clear() { interactions.clear(); }          // nor does this

    // The latest first.
    void RemoveAndStopAction(const ActionBase& action);
    void RemoveByActivateType(const OverlapInteraction& overlap, ActivateTime activateTime);
    void OnItemDestroy(const ItemBase& item);
    void StopAndClear(); // in their order

    List GetEligible(engine::Vec2 pos) const;
    /// In the order in which they are to be tried for an item let go there: by priority, then by
    /// distance, and what stands on something before that.
    List GetEligibleAndSorted(engine::Vec2 pos, const BoundsCollider& itemBounds) const;

private:
    void StopWhere(const std::function<bool(const InteractionInfo&)>& isMeant);

    List interactions;
};

} // namespace VidorudIvode
