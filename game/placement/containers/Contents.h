#pragma once

#include "game/items/ItemBase.h"
#include "game/placement/Forward.h"

namespace lives {
class Referable;
}

namespace VidorudIvode {

/// Adds or removes a disable state for all nested contents, present and future.
void SetAllInsideDisabled(ItemsContainer& container, ItemDisableType type, engine::Referable& by, bool disabled);
/// Null for an empty container.
ItemBase* FirstItemIn(const ItemsContainer& container);

} // namespace VidorudIvode
