#pragma once

#include "engine/reflection/Enum.h"
#include "game/items/colliders/BoxColliderBase.h"
#include "services/devtools/console/DevOverlay.h"

#include <optional>

namespace VidorudIvode {
class GridGround;
}

namespace GridGroundSystem {

ENGINE_ENUM(PlacementMode, Default = 0, WithHeight = 1)

/// Draws a black line where the floor grid would put a box that was dropped at this place.
class GridGroundDebugPlacement final : public Kivorra::DevOverlay {
public:
    /// The middle of the line. None without a box or a grid.
    std::optional<engine::Vec2> FindSpot() const;
    void Fields(engine::FieldVisitor& f) override;

private:
    void Draw() override;

    PlacementMode placementMode = PlacementMode::Default;
    engine::Ref<VidorudIvode::BoxColliderBase> col;
    engine::Ref<VidorudIvode::GridGround> gridGround; // null: the room's
};

} // namespace GridGroundSystem
