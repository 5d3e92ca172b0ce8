/*
 * Plays skeleton clips on track 0 in answer to taps and brings the track back to rest when a clip
 * completes or the action is cancelled. The first class drives the skeleton's tracks directly with
 * one fixed clip. The second goes through an AnimationsController, picks from a list, and can
 * refuse a tap. Its isPlaying flag is set when a tap starts a clip and cleared in ReturnToRest, so
 * the ways back to rest must go through that method.
 */
#include "game/items/clicks/feedback/ClickAnimations.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/AnimationsController.h"
#include "game/items/ItemBase.h"
#include "game/items/spawning/ClickActionSpawn.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr float kMixAfterClick = 0.1f;

} // namespace

// ClickActionPlaySpineAnimationOnce

void ClickActionPlaySpineAnimationOnce::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("skeletonAnimation", skeletonAnimation);
    f("hasIdleAnim", hasIdleAnim);
    f("idleAnim", idleAnim);
    f("clickAnim", clickAnim);
    f("resetClickAnimOnCancel", resetClickAnimOnCancel);
}

void ClickActionPlaySpineAnimationOnce::PlayItemAnimation()
{
    // Play can give no entry, and then there is no completion to wait for and the track is not
    // reset from here.
    if (const auto entry = skeletonAnimation->GetTracks().Play(0, clickAnim))
        entry->OnCompleted.Add(this, [this](engine::TrackEntry&) { ResetAnimation(); });
}

void ClickActionPlaySpineAnimationOnce::CancelClickAction()
{
    if (resetClickAnimOnCancel)
        ResetAnimation();
}

void ClickActionPlaySpineAnimationOnce::ResetAnimation()
{
    // The idle clip loops until something replaces it. Without one, the track fades out over a
    // duration of 0, which is at once.
    if (hasIdleAnim)
        skeletonAnimation->GetTracks().Play(0, idleAnim, true);
    else
        skeletonAnimation->GetTracks().FadeOut(0, 0);
}

// ClickPlaySpineAnim

void ClickPlaySpineAnim::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("animController", animController);
    f("clickAnimations", clickAnimations);
    f("playAnimationsSequentially", playAnimationsSequentially);
    f("spawner", spawner);
    f("returnToIdle", returnToIdle);
    f("returnToEmpty", returnToEmpty);
    f("allowDisableIfAvatarIsUsingItem", allowDisableIfAvatarIsUsingItem);
    f("itemBase", itemBase);
    f("idleAnimation", idleAnimation);
    f("finishesBeforeNext", finishesBeforeNext);
    f("OnAnimationFinished", OnAnimationFinished);
    f.Shown("currentAnimIndex", currentAnimIndex);
}

void ClickPlaySpineAnim::ExecuteClickAction()
{
    // HasAnimations comes last because it logs an error when the list is empty, and a tap that is
    // ignored anyway should not cause that. NextAnimation needs the list to be non-empty, so this
    // test must stay ahead of it.
    if ((!allowDisableIfAvatarIsUsingItem && IsUsedByAvatar()) || (finishesBeforeNext && isPlaying) || !HasAnimations())
        return;
    isPlaying = true;
    animController->SetAnimation(NextAnimation(), 0).SetOnComplete(this, [this](engine::TrackEntry&) {
        // Rest comes before the event, so that listeners find isPlaying cleared and a tap they
        // cause is not refused by finishesBeforeNext.
        ReturnToRest(kMixAfterClick);
        OnAnimationFinished();
    });
}

void ClickPlaySpineAnim::CancelClickAction() { ReturnToRest(AnimationsController::DEFAULT_MIX_DURATION); }

void ClickPlaySpineAnim::PlayCustomAnimation(int index)
{
    if (!HasAnimations())
        return;
    const int count = static_cast<int>(clickAnimations.size());
    // The remainder of a negative number is negative in C++, hence the added count. With 3 clips,
    // -1 gives -1 + 3 = 2, and 7 gives (1 + 3) % 3 = 1. The next tap in sequential mode starts
    // from this same index.
    currentAnimIndex = (index % count + count) % count;
    animController->SetAnimation(clickAnimations[static_cast<size_t>(currentAnimIndex)], 0);
}

bool ClickPlaySpineAnim::HasAnimations() const
{
    if (clickAnimations.empty())
        engine::LogError("[{}] has no click animations to pick from", Name());
    return !clickAnimations.empty();
}

bool ClickPlaySpineAnim::IsUsedByAvatar() const
{
    if (!itemBase) {
        engine::LogWarning("[{}] itemBase is not assigned, cannot check if avatar is using it.", Name());
        return false;
    }
    // The item itself is left out, so an avatar does not count as its own user.
    return std::ranges::any_of(itemBase->GetAllConnectedItems(),
                               [this](const ItemBase* item) { return itemBase != item && item->IsAvatar(); });
}

const std::string& ClickPlaySpineAnim::NextAnimation()
{
    // The spawner wins over both other modes and leaves currentAnimIndex alone. The modulo covers
    // a spawner with more templates than there are clips: index 4 with 3 clips gives clip 1.
    if (spawner)
        return clickAnimations.at(static_cast<size_t>(spawner->CurrentSequentialIndex()) % clickAnimations.size());
    if (!playAnimationsSequentially)
        return engine::Random::Pick(clickAnimations);
    const std::string& clip = clickAnimations[static_cast<size_t>(currentAnimIndex)];
    currentAnimIndex = (currentAnimIndex + 1) % static_cast<int>(clickAnimations.size());
    return clip;
}

void ClickPlaySpineAnim::ReturnToRest(float mixDuration)
{
    isPlaying = false;
    // Idle wins if both flags are set. With neither, the track is left as it is. The mix duration
    // matters only for the empty animation.
    if (returnToIdle)
        animController->SetAnimation(idleAnimation, 0).SetLoop(true);
    else if (returnToEmpty)
        animController->SetEmptyAnimation(0, mixDuration);
}

} // namespace VidorudIvode
