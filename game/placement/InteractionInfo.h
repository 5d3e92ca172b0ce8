#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <string>

namespace VidorudIvode {

/// One thing that may happen, or is happening, while an item is carried or put down: an action of
/// the item works on the receiver, or one of the receiver's on the item.
class InteractionInfo {
public:
    InteractionInfo(ItemDraggable& selfDraggable, ActionBase& action, ItemBase& interactWithItem,
                    OverlapInteraction* overlap);

    ItemDraggable* SelfDraggable() const { return selfDraggable.Get(); }
    ActionBase* Action() const { return action.Get(); }
    ItemBase* InteractWithItem() const { return interactWithItem.Get(); } // that the action works on
    OverlapInteraction* Overlap() const { return overlap.Get(); }         // through which they met, or none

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
