/*
 * Finds the floor's upper edge at an x by taking the highest of the base height and the splines
 * that cover it. GetHeightAtPos asks GetYPositionInSpline about each spline; containers added or
 * removed at run time change the result from the next call on.
 */
#include "game/placement/floor/GroundHeightManager.h"

#include "engine/reflection/Fields.h"
#include "engine/time/SplineContainer.h"

#include <algorithm>

using engine::SplineContainer;
using engine::Vec3;

namespace VidorudIvode {

void GroundHeightManager::Fields(engine::FieldVisitor& f)
{
    f("groundHeight", groundHeight);
    f("splineContainers", splineContainers);
}

// With base height 2 and a spline from (0, 1) to (4, 5), x = 3 gives 4, while x = 0.5 gives 2,
// since the spline is only at 1.5 there.
float GroundHeightManager::GetHeightAtPos(float xPos) const
{
    float height = groundHeight;
    for (const engine::Ref<SplineContainer>& container : splineContainers)
        if (container)
            for (const engine::Spline& spline : container->Splines())
                height = std::max(height, GetYPositionInSpline(spline, xPos));
    return height;
}

/// Interpolates linearly between the untransformed knots, which must run from left to right.
float GroundHeightManager::GetYPositionInSpline(const engine::Spline& spline, float x) const
{
    const std::vector<Vec3>& knots = spline.Knots();
    for (size_t i = 1; i < knots.size(); ++i) {
        const Vec3 from = knots[i - 1], to = knots[i];
        // The strict comparison skips vertical segments, which would divide by zero.
        if (from.x <= x && x <= to.x && from.x < to.x)
            return engine::Lerp(from.y, to.y, (x - from.x) / (to.x - from.x));
    }
    // Beside the spline the base height is returned, so it cannot change the maximum.
    return groundHeight;
}

void GroundHeightManager::AddSplineContainer(SplineContainer& container)
{
    container.GetObject().SetActive(true);
    splineContainers.emplace_back(container);
}

void GroundHeightManager::RemoveSplineContainer(SplineContainer& container)
{
    container.GetObject().SetActive(false);
    // Erases every entry for this container, even if it was added twice.
    std::erase(splineContainers, &container);
}

} // namespace VidorudIvode
