/*
 * Chooses and plays the walking steps of an avatar. PlayNextAnimation picks a cycle from the
 * smoothed speed, sets one clip on the idle track and subscribes to its end, so each finished step
 * leads to the next until the speed or the body calls for the idle. UpdateSpeed measures the
 * movement and sets the playback rate of the current step. Other sources, such as footwear, can
 * replace the cycles; the steps and the custom idle then follow the source of highest priority.
 */
#include "game/people/body/walking/CharacterWalkController.h"

#include "engine/core/Log.h"
#include "engine/physics/Body.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::TrackEntry;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

constexpr float CYCLE_MIX_DURATION = 0.1f; // from one cycle into another
constexpr float IDLE_TRESHOLD = 0.1f;      // units a second
constexpr float kTimeScaleFactor = 1.5f;
constexpr AudioClipName STEP_SOUND = AudioClipName::SFX_Footsteps;

} // namespace

// Override cycles

void CharacterWalkController::SetCustomWalkCycles(WalkCycleOverrideSource source,
                                                  const std::vector<AnimationCycle>& cycles, DragController* mover,
                                                  bool useDynamicAnimationSpeed)
{
    // UpdateCustomIdle takes the first clip of the first cycle unchecked, so a list without one is
    // refused before it is registered.
    if (cycles.empty() || cycles.front().walkAnimations.empty())
        return engine::LogError("The walk cycles of {} have no idle clip", engine::NameOf(source));
    walkCycleOverrideManager.AddWalkCycles(source, {cycles, useDynamicAnimationSpeed});
    UpdateCustomIdle();
    if (!mover)
        return;
    Follow(*mover);
    // The start event of a drag already under way has passed, so its handler is called directly.
    if (mover->IsDragging())
        OnDraggingStarted();
}

void CharacterWalkController::UnsetCustomWalkCycles(WalkCycleOverrideSource source, DragController* mover)
{
    walkCycleOverrideManager.RemoveWalkCycles(source);
    UpdateCustomIdle();
    if (!mover)
        return;
    StopFollowing(*mover);
    if (!dragController
             ->IsDragging()) // also when the mover has just been released and has not notified this listener yet
        OnDraggingEnded();
}

void CharacterWalkController::UpdateCustomIdle()
{
    if (const CustomWalkCycleData* custom = walkCycleOverrideManager.CurrentHighestPriorityCycles())
        animationController->SetCustomIdleAnimation(custom->cycles.front().walkAnimations.front());
    else
        animationController->UnsetCustomIdleAnimation();
}

void CharacterWalkController::OnWornItemChanged(const ItemBaseSO& item, bool isWorn)
{
    // Taking off a garment without cycles must not remove the ones that footwear has registered
    // under the shared source.
    if (item.Data().AnimationCycleOverride.empty())
        return;
    if (isWorn)
        SetCustomWalkCycles(WalkCycleOverrideSource::FeetStylingItem, item.Data().AnimationCycleOverride, nullptr,
                            false);
    else
        UnsetCustomWalkCycles(WalkCycleOverrideSource::FeetStylingItem, nullptr);
    // With the body off, no step follows that would bring in the new idle, so it starts here.
    if (!rb->IsSimulated())
        animationController->PlayIdleAnimation(false);
}

const std::vector<AnimationCycle>& CharacterWalkController::Cycles() const
{
    const CustomWalkCycleData* custom = walkCycleOverrideManager.CurrentHighestPriorityCycles();
    return custom ? custom->cycles : walkCycles;
}

// Speed

void CharacterWalkController::UpdateSpeed()
{
    // Measured even at cycle 0, since PlayNextAnimation needs a speed to get out of the idle.
    speedMeter.Measure(savableAvatar->GetTransform().Position().x);
    if (cycleIndex == 0)
        return;
    if (animationController->GetTrackEntry(TrackName::Idle) != currentTrackEntry)
        PlayNextAnimation(); // an animation that ended has set the idle over the step
    const CustomWalkCycleData* custom = walkCycleOverrideManager.CurrentHighestPriorityCycles();
    animationTimeScale = 1;
    if ((!custom || custom->useDynamicAnimationSpeed) && !walkCycles.empty()) {
        // The avatar's own list gives the scale even under an override, and the index is capped
        // because an override may be longer. With a next maxSpeed of 6, speed 5 gives 5 / 6 * 1.5
        // = 1.25, while speed 3 gives 0.75, which is raised to 1.
        const float nextSpeed =
            walkCycles[std::min(static_cast<size_t>(cycleIndex) + 1, walkCycles.size() - 1)].maxSpeed;
        animationTimeScale = std::clamp(speedMeter.SmoothedSpeed() / nextSpeed * kTimeScaleFactor, 1.0f, 2.0f);
    }
    if (currentTrackEntry)
        currentTrackEntry->timeScale = animationTimeScale;
}

void CharacterWalkController::ResetWalkSpeed()
{
    // With lastCycleIndex at 0, the next walking cycle counts as new and is mixed in.
    lastCycleIndex = stepIndex = cycleIndex = 0;
    speedMeter.Reset();
}

int CharacterWalkController::GetCycleIndex() const
{
    const float speed = speedMeter.SmoothedSpeed();
    const std::vector<AnimationCycle>& cycles = Cycles();
    if (speed <= IDLE_TRESHOLD || speedMeter.ClampedSpeed() <= IDLE_TRESHOLD || cycles.empty())
        return 0;
    const int last = static_cast<int>(cycles.size()) - 1;
    // Searched from the fastest down: with maxSpeed 0, 2 and 5, a speed of 3 skips the last cycle
    // and returns 1.
    for (int i = last; i >= 0; --i)
        if (cycles[static_cast<size_t>(i)].maxSpeed <= speed)
            return i;
    return last;
}

// Steps

void CharacterWalkController::PlayNextAnimation()
{
    // Detaches the old step first, or its end could start another step over the clip set below.
    ForgetStep();
    cycleIndex = rb->IsSimulated() ? GetCycleIndex() : 0;
    if (cycleIndex == 0 || Cycles()[static_cast<size_t>(cycleIndex)].walkAnimations.empty()) {
        lastCycleIndex = 0;
        return animationController->PlayIdleAnimation(false);
    }
    const std::vector<std::string>& steps = Cycles()[static_cast<size_t>(cycleIndex)].walkAnimations;
    const bool isNewCycle = std::exchange(lastCycleIndex, cycleIndex) != cycleIndex;
    // Wraps after the last clip, so two clips run 0, 1, 0; a position beyond the end of a shorter
    // new cycle also falls back to 0.
    stepIndex = stepIndex + 1 < static_cast<int>(steps.size()) ? stepIndex + 1 : 0;
    currentTrackEntry =
        animationController->TrySetAnimation(TrackName::Idle, steps[static_cast<size_t>(stepIndex)], false, true);
    if (!currentTrackEntry)
        return;
    currentTrackEntry->mixSeconds = isNewCycle ? CYCLE_MIX_DURATION : 0;
    currentTrackEntry->OnCompleted.Add(this, &CharacterWalkController::OnStepCompleted);
    currentTrackEntry->OnEvent.Add(this, &CharacterWalkController::PlayFootstep);
}

void CharacterWalkController::ForgetStep()
{
    if (const auto step = std::exchange(currentTrackEntry, nullptr))
        step->OnCompleted.RemoveAll(this);
}

void CharacterWalkController::OnStepCompleted(TrackEntry&) { PlayNextAnimation(); }

void CharacterWalkController::PlayFootstep(TrackEntry&, const std::string&)
{
    // ForgetStep leaves OnEvent subscribed, so an event may come from a step already given up; the
    // state decides whether it sounds.
    if (state == State::Walking && IsOn())
        SoundSystem::PlayAt(OverrideAudioClip == AudioClipName::None ? STEP_SOUND : OverrideAudioClip, *this);
}

} // namespace VidorudIvode
