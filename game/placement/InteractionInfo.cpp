#include "game/placement/InteractionInfo.h"

#include "game/items/ItemDraggable.h"
#include "game/placement/OverlapInteraction.h"

namespace VidorudIvode {

InteractionInfo::InteractionInfo(ItemDraggable& selfDraggable, ActionBase& action, ItemBase& interactWithItem,
                                 OverlapInteraction* overlap)
    : selfDraggable(selfDraggable), action(action), interactWithItem(interactWithItem), overlap(overlap)
{
}

} // namespace VidorudIvode
