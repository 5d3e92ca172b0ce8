/*
 * Tips a balance towards the pan that holds more items. Created subscribes one handler to the
 * placing and removing events of both pans; the handler counts the items afresh, turns the
 * difference into an index in animInfos and has the beam and the pans tweened to that pose.
 */
#include "game/locations/school/science/ScienceScalesControllers.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::Tween;

namespace VidorudIvode {

namespace {

constexpr int MAX_ONE_SIDE_ANIM_COUNT = 3; // the index of the level pose
constexpr auto SCALE_CHANGE_AUDIO_CLIP = SoundSystem::AudioClipName::SFX_ScalesUse;

int CountInside(ItemsContainer& pan) { return static_cast<int>(pan.GetAllItemsInside(false).size()); }

} // namespace

void ScienceScalesControllers::ScaleAnimInfo::Fields(engine::FieldVisitor& f)
{
    f("MainRot", MainRot);
    f("LeftPos", LeftPos);
    f("RightPos", RightPos);
}

void ScienceScalesControllers::Fields(engine::FieldVisitor& f)
{
    f("leftSideContainer", leftSideContainer);
    f("rightSideContainer", rightSideContainer);
    f("animInfos", animInfos);
    f("animDuration", animDuration);
    f("balanceObj", balanceObj);
    f("leftObj", leftObj);
    f("rightObj", rightObj);
    f.Shown("latestAnim", latestAnim);
}

void ScienceScalesControllers::Validate()
{
    if (animInfos.empty())
        engine::LogError("'{}' needs at least one pose in 'animInfos'", Name());
}

void ScienceScalesControllers::Created()
{
    for (const auto& pan : {leftSideContainer, rightSideContainer}) {
        pan->OnItemPlacedToChain.Add(this, &ScienceScalesControllers::OnItemCountChangeAction);
        pan->OnItemRemovedFromChain.Add(this, &ScienceScalesControllers::OnItemCountChangeAction);
    }
}

void ScienceScalesControllers::OnItemCountChangeAction(ItemBase&)
{
    const int difference = CountInside(*rightSideContainer) - CountInside(*leftSideContainer);
    // With seven poses, one item on the right and three on the left give -2 + 3 = 1. Equal pans
    // give 3, the level pose, and a difference of 5 gives 8, which is clamped to 6.
    const int pose = std::clamp(difference + MAX_ONE_SIDE_ANIM_COUNT, 0, static_cast<int>(animInfos.size()) - 1);
    UpdateScalesVisual(animInfos[static_cast<size_t>(pose)]);
    // The first change is silent, as is one that keeps the pose, such as a difference going from 4
    // to 5 with seven poses.
    if (latestAnim != -1 && latestAnim != pose)
        SoundSystem::PlayAt(SCALE_CHANGE_AUDIO_CLIP, *this);
    latestAnim = pose;
}

void ScienceScalesControllers::UpdateScalesVisual(const ScaleAnimInfo& pose)
{
    // A tween still running from the last change would pull the same object towards the old pose.
    for (const auto& part : {balanceObj, leftObj, rightObj})
        Tween::CancelAll(*part);
    Tween::Rotate(*balanceObj, pose.MainRot, animDuration).Ease(engine::Ease::OutElastic);
    Tween::MoveLocal(*leftObj, pose.LeftPos, animDuration).Ease(engine::Ease::OutElastic);
    Tween::MoveLocal(*rightObj, pose.RightPos, animDuration).Ease(engine::Ease::OutElastic);
}

} // namespace VidorudIvode
