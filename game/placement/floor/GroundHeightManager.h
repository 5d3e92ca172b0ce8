#pragma once

#include "engine/core/Vec.h"
#include "game/core/MonoSingleton.h"

#include <vector>

namespace engine {
class Spline;
class SplineContainer;
} // namespace engine

namespace VidorudIvode {

/// How high the floor reaches: to a base height everywhere, and higher where splines say so.
class GroundHeightManager final : public MonoSingleton<GroundHeightManager> {
public:
    float GetHeightAtPos(float xPos) const;
    bool IsAboveGround(engine::Vec2 position) const { return position.y > GetHeightAtPos(position.x); }

    /// Slopes that come and go; their objects are switched along.
    void AddSplineContainer(engine::SplineContainer& container);
    void RemoveSplineContainer(engine::SplineContainer& container);

    void Fields(engine::FieldVisitor& f) override;

private:
    float GetYPositionInSpline(const engine::Spline& spline, float x) const;

    float groundHeight = 0;
    std::vector<engine::Ref<engine::SplineContainer>> splineContainers;
};

} // namespace VidorudIvode
