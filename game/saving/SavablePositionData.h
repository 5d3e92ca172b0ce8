#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Transform.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// An item's position and container at one moment.
struct SavablePositionData {
    SavablePositionData(const engine::Transform& transform, ItemsContainer* container);

    engine::Ref<ItemsContainer> itemsContainer; // may be null
    engine::Vec3 position;
    engine::Vec3 localPosition;
};

} // namespace VidorudIvode
