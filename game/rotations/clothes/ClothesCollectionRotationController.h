#pragma once

#include "engine/core/Ref.h"
#include "engine/time/Routine.h"
#include "game/placement/Forward.h"
#include "game/saving/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Refills the containers of a collection from their shipped contents.
class ClothesCollectionRotationController {
public:
    using Containers = std::vector<engine::Ref<SavableStaticContainer>>;

    /// Finishes within the call once the room's items are loaded.
    static void SetupCollection(Containers containers);

private:
    static engine::Routine Refill(Containers containers);
    static void RemoveOldItemsFromContainer(SavableStaticContainer& container);
    static void RemoveItemsFromContainer(ItemsContainer& container);
};

} // namespace VidorudIvode
