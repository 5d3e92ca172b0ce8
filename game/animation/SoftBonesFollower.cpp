#include "game/animation/SoftBonesFollower.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"
#include "game/people/animation/data/AnimationData.h"

namespace VidorudIvode {

void SoftBonesFollower::Fields(engine::FieldVisitor& f)
{
    BoneFollower::Fields(f);
    f("softFollow", softFollow);
}

bool SoftBonesFollower::SetBone(const std::string& name)
{
    if (!skeleton || !skeleton->Data() || skeleton->Data()->FindBone(name) < 0) {
        engine::LogError("Bone not found: {} on {}", name, Name());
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
    const engine::Vec3 before = GetTransform().Position();
    Snap();
    if (softFollow) {
        const float share = engine::Clamp01(engine::Time::Delta() * SOFTNESS);
        const engine::Vec3 to = engine::Lerp(before, GetTransform().Position(), share);
        TransformExtensions::SetPosition(GetTransform(), to, TransformActionTag::BoneFollower);
    }
}

} // namespace VidorudIvode
