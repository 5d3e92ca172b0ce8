#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Transform.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// Where a thing lay.
struct SavablePositionData {
    SavablePositionData(const engine::Transform& transform, ItemsContainer* container);

    engine::Ref<ItemsContainer> itemsContainer; // or none
    engine::Vec3 position;
    engine::Vec3 localPosition;
};

} // namespace VidorudIvode
