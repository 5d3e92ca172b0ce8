#pragma once

#include "game/items/ItemDraggable.h"
#include "game/saving/SavableItem.h"

#include <string>

namespace VidorudIvode {

// Look-ups for animation events and actions, whose item may be missing. Each returns null for a null item.

template <class T>
T* ActionOf(const ItemBase* item)
{
    return item ? item->GetActionOfType<T>() : nullptr;
}

template <class T>
T* ClickActionOf(ItemBase* item)
{
    const auto* draggable = item ? item->As<ItemDraggable>() : nullptr;
    return draggable ? draggable->GetClickActionOfType<T>() : nullptr;
}

/// The name of the item's template, as its record has it.
inline std::string TemplateNameOf(const ItemBase& item)
{
    return item.GetSavableItem() ? item.GetSavableItem()->PrefabName() : std::string();
}

} // namespace VidorudIvode
