/*
 * Saves the name of the clip playing on track 0 and starts it again on restore. An empty name from
 * CurrentClip means there is nothing to save, and both the JSON and the modified state follow from
 * it.
 */
#include "game/animation/AnimationDataSavableComponent.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/skeleton/TrackEntry.h"

namespace VidorudIvode {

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

// A clip that the skeleton does not have is ignored, leaving the current animation alone. A
// restored clip loops, however it was played before.
void AnimationDataSavableComponent::Restore(const AnimationRecord& record)
{
    if (skeletonAnimation && skeletonAnimation->Data() && skeletonAnimation->Data()->FindClip(record.animationName))
        skeletonAnimation->GetTracks().Play(0, record.animationName, true);
}

AnimationRecord AnimationDataSavableComponent::State() const
{
    const std::string clip = CurrentClip();
    // A creature saved while being petted comes back in its hold idle instead of looping the
    // petting clip.
    return {clip == animGettingPetted ? animHoldIdle : clip};
}

std::string AnimationDataSavableComponent::GetComponentDataJSON() const
{
    return CurrentClip().empty() ? "" : SavableComponent::GetComponentDataJSON();
}

ComponentState AnimationDataSavableComponent::IsModified() const
{
    return CurrentClip().empty() ? ComponentState::Unmodified : ComponentState::Modified;
}

} // namespace VidorudIvode
