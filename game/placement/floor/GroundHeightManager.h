#pragma once

#include "engine/core/Vec.h"
#include "game/core/MonoSingleton.h"

#include <vector>

namespace engine {
class Spline;
class SplineContainer;
} // namespace engine

namespace VidorudIvode {

/// The top edge of the floor: a base height everywhere, raised by splines where they are higher.
class GroundHeightManager final : public MonoSingleton<GroundHeightManager> {
public:
    float GetHeightAtPos(float xPos) const;
    bool IsAboveGround(engine::Vec2 position) const { return position.y > GetHeightAtPos(position.x); }

    /// For temporary slopes. These also activate and deactivate the spline's object.
    void AddSplineContainer(engine::SplineContainer& container);
    void RemoveSplineContainer(engine::SplineContainer& container);

    void Fields(engine::FieldVisitor& f) override;

private:
    float GetYPositionInSpline(const engine::Spline& spline, float x) const;

    float groundHeight = 0;
    std::vector<engine::Ref<engine::SplineContainer>> splineContainers;
};

} // namespace VidorudIvode
