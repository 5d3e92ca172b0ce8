#pragma once

#include "engine/core/Vec.h"
#include "game/items/actions/ActionBase.h"
#include "game/placement/InteractionInfo.h"

#include <functional>
#include <vector>

namespace VidorudIvode {

/// An ordered list of interactions.
/// Starting or stopping one may modify the list, so iterate over a copy.
class InteractionsContainer {
public:
    using List = std::vector<InteractionInfo>;

    const List& Interactions() const { return interactions; }
    bool HasInteraction(const InteractionInfo& info) const;
    bool HasItem(const ItemBase& item) const;

    void Add(const InteractionInfo& info);
    void Remove(const OverlapInteraction& overlap); // does not stop the actions
    void Clear() { interactions.clear(); }          // does not stop the actions

    // These stop the matching actions, newest first.
    void RemoveAndStopAction(const ActionBase& action);
    void RemoveByActivateType(const OverlapInteraction& overlap, ActivateTime activateTime);
    void OnItemDestroy(const ItemBase& item);
    void StopAndClear(); // oldest first

    List GetEligible(engine::Vec2 pos) const;
    /// In the order to try them for a drop at `pos`: by priority, then by distance. An item comes before the receivers
    /// that it stands on.
    List GetEligibleAndSorted(engine::Vec2 pos, const BoundsCollider& itemBounds) const;

private:
    void StopWhere(const std::function<bool(const InteractionInfo&)>& isMeant);

    List interactions;
};

} // namespace VidorudIvode
