#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Spline.h"

namespace engine {

/// Paths through the world, drawn relative to their object.
class SplineContainer final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    const std::vector<Spline>& Splines() const { return splines; }

    // In the world, by the number of the spline; nothing stands at the object's own place.
    Vec3 PointAt(float place, size_t spline = 0) const;
    Vec3 DirectionAt(float place, size_t spline = 0) const;
    float NearestTo(Vec3 point, size_t spline = 0) const;

private:
    std::vector<Spline> splines;
};

} // namespace engine
