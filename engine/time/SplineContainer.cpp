/*
 * Forwards queries to a spline chosen by index, converting between the object's space and the
 * world on the way in or out.
 */
#include "engine/time/SplineContainer.h"

#include "engine/reflection/Fields.h"

namespace engine {

void SplineContainer::Fields(FieldVisitor& f) { f("splines", splines); }

Vec3 SplineContainer::PointAt(float place, size_t spline) const
{
    return GetTransform().ToWorld(spline < splines.size() ? splines[spline].PointAt(place) : Vec3{});
}

Vec3 SplineContainer::DirectionAt(float place, size_t spline) const
{
    // Normalised again, since the object's transform may stretch the direction.
    return spline < splines.size() ? GetTransform().World().Direction(splines[spline].DirectionAt(place)).Normalized()
                                   : Vec3{};
}

float SplineContainer::NearestTo(Vec3 point, size_t spline) const
{
    // An invalid index gives place 0.
    return spline < splines.size() ? splines[spline].NearestTo(GetTransform().ToLocal(point)) : 0;
}

} // namespace engine
