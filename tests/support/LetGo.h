#pragma once

#include "game/items/ItemDraggable.h"
#include "game/placement/LettingGo.h"

/// Drops the item there as a finger does: somebody may take it, and people sit down.
inline void LetGoAt(VidorudIvode::ItemDraggable& item, engine::Vec2 where)
{
    const VidorudIvode::LettingGo byFinger(item);
    item.FindPlacementAtTargetPos(where, where);
}
