#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"
#include "game/items/Forward.h"

#include <vector>

namespace VidorudIvode {

/// The puff on an item that has changed or has just been made.
void ShowItemChange(ItemBase& item);
/// The same with the "object appears" sound, which plays at `source`.
void AnnounceItemChange(ItemBase& item, const engine::Component& source);

/// Makes a copy of the template in the old item's place and container, and destroys the old item.
ItemDraggable& ReplaceItemWith(const ItemDraggable& prefab, ItemBase& old);
/// The same with a random template. Null, with nothing changed, for an empty list or an item that is already gone.
ItemDraggable* ReplaceItemWithOneOf(const std::vector<engine::Ref<ItemDraggable>>& prefabs, ItemBase& old);

} // namespace VidorudIvode
