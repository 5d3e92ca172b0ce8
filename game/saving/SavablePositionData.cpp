/*
 * Captures where an item is at one moment, in world and in local space, along with its container.
 */
#include "game/saving/SavablePositionData.h"

#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

SavablePositionData::SavablePositionData(const engine::Transform& transform, ItemsContainer* container)
    : itemsContainer(container), position(transform.Position()), localPosition(transform.LocalPosition())
{
}

} // namespace VidorudIvode
