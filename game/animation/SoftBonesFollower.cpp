/*
 * Moves an object to a skeleton's bone in each late update, at once or with a smooth lag.
 * LateUpdate lets the base class snap the object, reads the resulting position as the target, and
 * then blends or restricts it against the position from before. An animation start can switch the
 * lag on or off.
 */
#include "game/animation/SoftBonesFollower.h"

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"
#include "game/people/animation/data/AnimationData.h"

#include <cmath>
#include <utility>

namespace VidorudIvode {

void SoftBonesFollower::Fields(engine::FieldVisitor& f)
{
    BoneFollower::Fields(f);
    f("followXYPosition", followXYPosition);
    f("followZPosition", followZPosition);
    f("followParentWorldScale", followParentWorldScale);
    f("initializeOnAwake", initializeOnAwake);
    f("softFollow", softFollow);
}

bool SoftBonesFollower::SetBone(const std::string& name)
{
    // A negative index means that the bone doesn't exist. The previous bone name is then kept.
    if (!skeleton || !skeleton->Data() || skeleton->Data()->FindBone(name) < 0) {
        engine::Log::Write(engine::LogKind::Error, "Bone not found: " + name, engine::DisplayName(*this));
        return false;
    }
    bone = name;
    return true;
}

void SoftBonesFollower::AnimationController_OnAnimationStart(AnimationData& data, engine::TrackEntry&, bool)
{
    SetSoftFollow(data.HasSettingOfType<AnimationSettingSoftFollow>());
}

void SoftBonesFollower::LateUpdate()
{
    // With initializeOnAwake off, the first call only sets the flag and returns. Passing the bone
    // to SetBone again checks that the current skeleton has it, which FollowParentScale relies on
    // for its index.
    if (!std::exchange(isInitialized, true) || !skeleton || bone.empty() || !SetBone(bone))
        return;
    // Must be read before Snap, which overwrites the position.
    const engine::Vec3 before = GetTransform().Position();
    Snap();
    engine::Vec3 target = GetTransform().Position();
    if (!followXYPosition)
        target = before;
    if (followZPosition)
        target.z = skeleton->GetTransform().Position().z;
    // A frame of 0.05 seconds covers 4 percent of the remaining distance. The clamp keeps a frame
    // longer than 1.25 seconds from overshooting.
    if (softFollow)
        target = engine::Lerp(before, target, engine::Clamp01(engine::Time::Delta() * SOFTNESS));
    TransformExtensions::SetPosition(GetTransform(), target, TransformActionTag::BoneFollower);
    if (followParentWorldScale)
        FollowParentScale();
}

/// With `followsScale`, the bone's own scale comes on top.
void SoftBonesFollower::FollowParentScale()
{
    const int index = skeleton->Data()->FindBone(bone);
    const int scaling = followsScale ? index : skeleton->Data()->Bones()[static_cast<size_t>(index)].parent;
    // A bone without a parent has a negative parent index and counts as scale 1.
    const engine::Vec2 size = scaling < 0 ? engine::Vec2{1, 1} : skeleton->BonePlace(scaling).Scale();
    const engine::Vec3 now = GetTransform().LocalScale(); // its sign is the flip
    // Takes the size from the bone and the sign from the object: size 2 on an object scaled -1
    // gives -2, so a flip survives.
    TransformExtensions::SetScale(GetTransform(), {std::copysign(size.x, now.x), std::copysign(size.y, now.y), now.z});
}

} // namespace VidorudIvode
