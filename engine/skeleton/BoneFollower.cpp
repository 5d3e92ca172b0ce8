#include "engine/skeleton/BoneFollower.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"

namespace engine {

namespace {

/// Breathing moves bones in every frame by less than can be seen. What follows them then rests, which saves an eighth
/// of the frame when 40 people stand about.
bool IsSeen(Vec3 moved, Vec3 turned, Vec3 grown)
{
    constexpr float kUnits = 0.004f;                  // 0.2 pixels on a screen with 1080 rows
    constexpr float kDegrees = 0.1f, kShare = 0.004f; // about the same, 2 units from the bone and at 1 unit's size
    return moved.XY().Length() > kUnits || std::abs(turned.z) > kDegrees || grown.XY().Length() > kShare;
}

} // namespace

void BoneFollower::Fields(FieldVisitor& f)
{
    f("skeleton", skeleton);
    f("bone", bone);
    f("followsRotation", followsRotation);
    f("followsFlip", followsFlip);
    f("maintainedAxisOrientation", maintainedAxisOrientation);
    f("followsScale", followsScale);
}

void BoneFollower::Validate()
{
    if (!skeleton)
        skeleton = GetInParents<Skeleton>();
}

void BoneFollower::LateUpdate() { Snap(); }

void BoneFollower::Snap()
{
    const int index = skeleton && skeleton->Data() ? skeleton->Data()->FindBone(bone) : -1;
    if (index < 0)
        return;
    Affine2 place = Affine2::Of(skeleton->GetTransform().World()) * skeleton->BonePlace(index);
    if (!followsFlip && place.Determinant() < 0) {
        Vec2& turned = maintainedAxisOrientation == AxisOrientation::XAxis ? place.yAxis : place.xAxis;
        turned = -turned;
    }
    if (const Object* parent = GetObject().Parent())
        place = Affine2::Of(parent->GetTransform().World()).Inside(place);

    Transform& own = GetTransform();
    const Vec3 position{place.origin, own.LocalPosition().z};
    Vec3 angles = own.LocalAngles(), scale = own.LocalScale();
    const Vec2 boneScale = place.Scale();
    if (followsRotation)
        angles.z = place.Angle();
    if (followsScale)
        scale = {std::abs(boneScale.x), std::abs(boneScale.y), scale.z};
    scale.x = std::copysign(scale.x, boneScale.x);
    if (IsSeen(position - own.LocalPosition(), angles - own.LocalAngles(), scale - own.LocalScale()))
        own.SetLocal(position, angles, scale);
}

} // namespace engine
