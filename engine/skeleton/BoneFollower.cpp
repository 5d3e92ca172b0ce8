#include "engine/skeleton/BoneFollower.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"

namespace engine {

void BoneFollower::Fields(FieldVisitor& f)
{
    f("skeleton", skeleton);
    f("bone", bone);
    f("followsRotation", followsRotation);
    f("followsFlip", followsFlip);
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
    if (!followsFlip && place.Determinant() < 0)
        place.xAxis = -place.xAxis;
    if (const Object* parent = GetObject().Parent())
        place = Affine2::Of(parent->GetTransform().World()).Inside(place);

    Transform& own = GetTransform();
    Vec3 angles = own.LocalAngles(), scale = own.LocalScale();
    const Vec2 boneScale = place.Scale();
    if (followsRotation)
        angles.z = place.Angle();
    // Breathing scales bones in every frame by less than can be seen, and would give colliders ever new shapes.
    constexpr float kUnseen = 0.02f;
    const Vec2 bySize{std::abs(boneScale.x), std::abs(boneScale.y)};
    if (followsScale && Distance(bySize, {std::abs(scale.x), std::abs(scale.y)}) > kUnseen)
        scale = {bySize.x, bySize.y, scale.z};
    scale.x = std::copysign(scale.x, boneScale.x);
    own.SetLocal({place.origin, own.LocalPosition().z}, angles, scale);
}

} // namespace engine
