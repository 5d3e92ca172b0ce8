#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Moves and rotates an item's visuals without moving the item.
class ItemVisualController final : public engine::Component {
public:
    void SetLocalPosition(engine::Vec2 position, float seconds);
    void SetLocalRotation(engine::Vec3 angles, float seconds);

private:
    int posTweenId = -1;
    int rotTweenId = -1;
};

} // namespace VidorudIvode
