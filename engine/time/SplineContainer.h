#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Spline.h"

namespace engine {

/// Splines in the local space of their object.
class SplineContainer final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    const std::vector<Spline>& Splines() const { return splines; }

    // In world space, by spline index. An invalid index gives the object's own position.
    Vec3 PointAt(float place, size_t spline = 0) const;
    Vec3 DirectionAt(float place, size_t spline = 0) const;
    float NearestTo(Vec3 point, size_t spline = 0) const;

private:
    std::vector<Spline> splines;
};

} // namespace engine
