#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <string>

namespace VidorudIvode {

/// A possible or running interaction of a dragged or dropped item: one of its actions applied to the receiver, or one
/// of the receiver's actions applied to it.
class InteractionInfo {
public:
    InteractionInfo(ItemDraggable& selfDraggable, ActionBase& action, ItemBase& interactWithItem,
                    OverlapInteraction* overlap);

    ItemDraggable* SelfDraggable() const { return selfDraggable.Get(); }
    ActionBase* Action() const { return action.Get(); }
    ItemBase* InteractWithItem() const { return interactWithItem.Get(); } // the action's target
    OverlapInteraction* Overlap() const { return overlap.Get(); }         // the receiver box; may be null

    bool HasItem(const ItemBase& item) const;
    bool HasOverlap(const OverlapInteraction& other) const { return overlap == &other; }
    bool IsEligible(engine::Vec2 targetPos) const;
    bool CanInteract() const;
    void StopAction() const;

    bool operator==(const InteractionInfo&) const = default;
    std::string ToString() const;

private:
    engine::Ref<ItemDraggable> selfDraggable;
    engine::Ref<ActionBase> action;
    engine::Ref<ItemBase> interactWithItem;
    engine::Ref<OverlapInteraction> overlap;
};

} // namespace VidorudIvode
