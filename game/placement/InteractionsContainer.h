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
    /// In the order to try them for a drop at `pos`. Each rule decides only where those above it leave two equal:
    /// 1. An item comes before the receivers that it stands on.
    /// 2. Of several people, the one whose picture is in front there comes first.
    /// 3. People beside whom it is let go come last. If a person is let go on somebody, the furniture before which they
    ///    stand comes just before them, and before that come the seats on which they sit.
    /// 4. A higher priority comes first.
    /// 5. For a person, free seats and spots come before taken ones, and the nearest to the legs first.
    /// 6. A thing goes back to the surface that it was lifted from, then to the person in front, then to the nearest.
    List GetEligibleAndSorted(engine::Vec2 pos, const BoundsCollider& itemBounds) const;

private:
    void StopWhere(const std::function<bool(const InteractionInfo&)>& isMeant);

    List interactions;
};

} // namespace VidorudIvode
