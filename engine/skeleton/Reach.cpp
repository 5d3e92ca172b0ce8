#include "engine/skeleton/Reach.h"

#include "engine/skeleton/Pose.h"

#include <algorithm>

namespace engine {

namespace {

float Direction(Vec2 from, Vec2 to) { return std::atan2(to.y - from.y, to.x - from.x) * kDegrees; }

/// Rotates a bone about its joint by an angle in skeleton space.
void Turn(Pose& pose, int bone, float degrees)
{
    const int parent = pose.Parent(bone);
    const bool isMirrored = parent >= 0 && pose.Place(parent).Determinant() < 0;
    pose.Local(bone)[size_t(BoneValue::Rotation)] += isMirrored ? -degrees : degrees;
    pose.PlaceBones();
}

/// Scales a bone along the axis that points to its child.
void Stretch(Pose& pose, int bone, int child, float times)
{
    const BonePose& joint = pose.Local(child);
    const bool isUpright = std::abs(joint[size_t(BoneValue::Y)]) >= std::abs(joint[size_t(BoneValue::X)]);
    pose.Local(bone)[size_t(isUpright ? BoneValue::ScaleY : BoneValue::ScaleX)] *= times;
    pose.PlaceBones();
}

/// The angle between two sides of a triangle, in degrees.
float Corner(float side, float other, float opposite)
{
    if (side * other <= 0)
        return 0;
    const float cosine = (side * side + other * other - opposite * opposite) / (2 * side * other);
    return std::acos(std::clamp(cosine, -1.0f, 1.0f)) * kDegrees;
}

/// Moves a bone to a point in skeleton space without changing its parents.
void MoveBone(Pose& pose, int bone, Vec2 to)
{
    const int parent = pose.Parent(bone);
    const Vec2 local = parent < 0 ? to : pose.Place(parent).PointInside(to);
    pose.Local(bone)[size_t(BoneValue::X)] = local.x;
    pose.Local(bone)[size_t(BoneValue::Y)] = local.y;
    pose.PlaceBones();
}

} // namespace

void Reach(Pose& pose, int hand, Vec2 to)
{
    const int lower = pose.Parent(hand), upper = lower < 0 ? -1 : pose.Parent(lower);
    if (upper < 0)
        return MoveBone(pose, hand, to);
    const Vec2 shoulder = pose.Place(upper).origin, elbow = pose.Place(lower).origin, now = pose.Place(hand).origin;
    const float upperLength = Distance(shoulder, elbow), lowerLength = Distance(elbow, now);
    const float distance = Distance(shoulder, to), length = upperLength + lowerLength;

    // Keep the elbow's current bend direction.
    const Vec2 arm = elbow - shoulder, forearm = now - elbow;
    const float side = arm.x * forearm.y - arm.y * forearm.x < 0 ? 1.0f : -1.0f;
    const float bend = side * Corner(upperLength, distance, lowerLength);
    Turn(pose, upper, Direction(shoulder, to) + bend - Direction(shoulder, elbow));
    const Vec2 newElbow = pose.Place(lower).origin;
    Turn(pose, lower, Direction(newElbow, to) - Direction(newElbow, pose.Place(hand).origin));
    if (distance > length && length > 0) {
        Stretch(pose, upper, lower, distance / length);
        if (pose.Stretches(upper)) // the forearm did not inherit the stretch
            Stretch(pose, lower, hand, distance / length);
    }
    MoveBone(pose, hand, to); // closes the gap if the target is too near for the bones
}

} // namespace engine
