/*
 * Spins an object at a steady speed by turning the three axes of its local rotation a little each
 * frame and converting them back to angles. The Rotate routine has no end of its own and runs
 * until StopRotate. It reads the speed and the axis anew each frame, so changes to them take
 * effect while it spins.
 */
#include "game/effects/motion/RotateAroundSelfEffect.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Time.h"

#include <cmath>

using engine::Vec3;

namespace VidorudIvode {

namespace {

Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

/// Rotates `v` about a unit axis (Rodrigues' formula).
Vec3 Turned(Vec3 v, Vec3 axis, float degrees)
{
    const float sine = std::sin(degrees * engine::kRadians), cosine = std::cos(degrees * engine::kRadians);
    // Turning (1, 0, 0) by 90 degrees about z leaves just the cross product, (0, 1, 0). Swapping
    // the arguments of Cross would reverse the spin.
    return v * cosine + Cross(axis, v) * sine + axis * (Dot(axis, v) * (1 - cosine));
}

} // namespace

void RotateAroundSelfEffect::Fields(engine::FieldVisitor& f)
{
    f("rotateOnStart", rotateOnStart);
    f("speed", speed);
    f("useLocalSpace", useLocalSpace);
    f("rotateAxis", rotateAxis);
    f.Method("StartRotate", this, &RotateAroundSelfEffect::StartRotate);
    f.Method("StopRotate", this, &RotateAroundSelfEffect::StopRotate);
}

void RotateAroundSelfEffect::Started()
{
    if (rotateOnStart)
        StartRotate();
}

void RotateAroundSelfEffect::StartRotate()
{
    // A second routine beside the first would double the speed, and its id would replace the one
    // needed to stop the first.
    StopRotate();
    rotateCoroutine = StartRoutine(Rotate());
}

void RotateAroundSelfEffect::SetActiveEffectState(bool isActive)
{
    if (isActive)
        StartRotate();
    else
        StopRotate();
}

engine::Routine RotateAroundSelfEffect::Rotate()
{
    for (;; co_await engine::NextFrame()) {
        // Work in the parent's space: world angles cannot tell a mirrored parent from a rotated one.
        engine::Affine place = engine::Affine::From({}, GetTransform().LocalAngles(), {1, 1, 1});
        const engine::Object* parent = GetObject().Parent();
        const Vec3 worldAxis = parent ? parent->GetTransform().World().Inverse().Direction(rotateAxis) : rotateAxis;
        // Turned needs an axis of length 1, and a scaled parent changes the length of the
        // converted axis.
        const Vec3 axis = (useLocalSpace ? place.Direction(rotateAxis) : worldAxis).Normalized();
        // At 90 degrees per second, a frame of 0.02 seconds turns the object by 1.8 degrees.
        const float step = speed * engine::Time::Delta();
        // The axis is computed before any side changes, so all three turn about the same line and
        // stay at right angles.
        for (Vec3* side : {&place.xAxis, &place.yAxis, &place.zAxis})
            *side = Turned(*side, axis, step);
        GetTransform().SetLocalAngles(place.Angles());
    }
}

} // namespace VidorudIvode
