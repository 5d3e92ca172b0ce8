/*
 * Registers both container types with an early start order, set on each because it is given per
 * type.
 */
#include "game/placement/containers/Register.h"

#include "engine/scene/Types.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/containers/ItemsContainerWithDepth.h"

void VidorudIvode::RegisterContainers(engine::Types& types)
{
    types.Add<ItemsContainer>().SetOrder(-1); // others read its contents when they start
    types.Add<ItemsContainerWithDepth>().SetOrder(-1);
}
