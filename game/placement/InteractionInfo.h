#pragma once

#include "engine/core/Ref.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// One thing that may happen, or is happening, while an item is carried or put down.
class InteractionInfo {
public:
    InteractionInfo(ItemDraggable& selfDraggable, ActionBase& action, ItemBase& interactWithItem,
                    OverlapInteraction* overlap);

    ItemDraggable* SelfDraggable() const { return selfDraggable.Get(); }
    ActionBase* Action() const { return action.Get(); }
    ItemBase* InteractWithItem() const { return interactWithItem.Get(); } // that the action works on
    OverlapInteraction* Overlap() const { return overlap.Get(); }         // through which they met, or none

private:
    engine::Ref<ItemDraggable> selfDraggable;
    engine::Ref<ActionBase> action;
    engine::Ref<ItemBase> interactWithItem;
    engine::Ref<OverlapInteraction> overlap;
};

} // namespace VidorudIvode
