#include "game/animation/AnimationDataSavableComponent.h"

#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/skeleton/TrackEntry.h"

namespace VidorudIvode {

namespace {

struct AnimationRecord {
    std::string animationName;
    void Fields(engine::FieldVisitor& f) { f("animationName", animationName); }
};

} // namespace

void AnimationDataSavableComponent::Fields(engine::FieldVisitor& f)
{
    f("skeletonAnimation", skeletonAnimation);
    f("animGettingPetted", animGettingPetted);
    f("animHoldIdle", animHoldIdle);
}

std::string AnimationDataSavableComponent::CurrentClip() const
{
    const auto entry = skeletonAnimation ? skeletonAnimation->GetTracks().Current(0) : nullptr;
    return entry && !entry->IsEmpty() ? entry->ClipName() : std::string();
}

void AnimationDataSavableComponent::LoadComponentDataFromJSON(const std::string& json)
{
    AnimationRecord record;
    if (!skeletonAnimation || !skeletonAnimation->Data() || !engine::FromJson(json, record))
        return;
    if (skeletonAnimation->Data()->FindClip(record.animationName))
        skeletonAnimation->GetTracks().Play(0, record.animationName, true);
}

std::string AnimationDataSavableComponent::GetComponentDataJSON() const
{
    const std::string clip = CurrentClip();
    return clip.empty() ? clip : engine::ToJson(AnimationRecord{clip == animGettingPetted ? animHoldIdle : clip});
}

ComponentState AnimationDataSavableComponent::IsModified() const
{
    return CurrentClip().empty() ? ComponentState::Unmodified : ComponentState::Modified;
}

} // namespace VidorudIvode
