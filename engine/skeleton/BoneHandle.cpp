/*
 * Registers with a skeleton while switched on; the skeleton calls Apply() once its bones are
 * placed, which moves either this object or the bone.
 */
#include "engine/skeleton/BoneHandle.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Reach.h"
#include "engine/skeleton/Skeleton.h"

namespace engine {

void BoneHandle::Fields(FieldVisitor& f)
{
    f("skeleton", skeleton);
    f("bone", bone);
    f("mode", mode);
    f("weight", weight);
}

void BoneHandle::Validate()
{
    if (!skeleton)
        skeleton = GetInParents<Skeleton>();
}

void BoneHandle::SwitchedOn()
{
    if (skeleton)
        skeleton->AddHandle(*this);
}

void BoneHandle::SwitchedOff()
{
    if (skeleton)
        skeleton->RemoveHandle(*this);
}

void BoneHandle::Apply(Pose& pose)
{
    const int index = skeleton->Data()->FindBone(bone);
    if (index < 0)
        return;
    Transform& own = GetTransform();
    const Transform& figure = skeleton->GetTransform();
    const Vec2 place = pose.Place(index).origin;
    if (mode == BoneHandleMode::Follow) {
        const Vec2 to = figure.World().Point(place);
        // The object keeps its own depth, as bones have only x and y.
        own.SetPosition({to, own.Position().z});
    } else if (weight > 0) {
        // Blends in skeleton space: a weight of 0.25 puts the target a quarter of the way from the
        // animated place to the object.
        const Vec2 to = Lerp(place, Affine2::Of(figure.World()).PointInside(own.Position().XY()), weight);
        Reach(pose, index, to);
    }
}

} // namespace engine
