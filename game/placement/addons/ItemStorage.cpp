/*
 * Tells whether an item lies directly in a container that has the ItemStorage marker beside it.
 */
#include "game/placement/addons/ItemStorage.h"

#include "game/items/ItemBase.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

bool ItemStorage::Keeps(const ItemBase& item)
{
    const ItemsContainer* container = item.GetParentContainer();
    return container && container->Get<ItemStorage>();
}

} // namespace VidorudIvode
