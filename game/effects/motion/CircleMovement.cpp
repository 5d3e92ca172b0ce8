/*
 * Keeps an object on a circle by adding an offset, worked out anew each frame from one running
 * angle, to the local position stored in `Created`. The start position is the centre, not a point
 * of the path.
 */
#include "game/effects/motion/CircleMovement.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"

#include <cmath>

using engine::Vec3;

namespace VidorudIvode {

void CircleMovement::Fields(engine::FieldVisitor& f)
{
    f("circleAroundAxis", circleAroundAxis);
    f("speed", speed);
    f("radius", radius);
}

void CircleMovement::Created() { startPos = GetTransform().LocalPosition(); }

void CircleMovement::Update()
{
    // Wrapping at a full turn keeps the angle small and precise without a visible jump.
    angle = std::fmod(angle + speed * engine::Time::Delta(), 2 * engine::kPi);
    // Angle 0 lies at +y (or +z), and a positive speed heads from there towards +x.
    const float across = std::sin(angle) * radius, along = std::cos(angle) * radius;
    Vec3 offset;
    if (circleAroundAxis == CircleAroundAxis::Z)
        offset = {across, along, 0};
    else if (circleAroundAxis == CircleAroundAxis::Y)
        offset = {across, 0, along};
    TransformExtensions::SetLocalPosition(GetTransform(), startPos + offset);
}

} // namespace VidorudIvode
