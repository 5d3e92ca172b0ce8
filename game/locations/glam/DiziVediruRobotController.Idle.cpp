// The robot's idle behaviour.

#include "game/locations/glam/DiziVediruRobotController.h"

#include "engine/core/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"
#include "game/placement/PlacementBase.h"

#include <utility>

using engine::Random;
using engine::TrackEntry;

namespace VidorudIvode {

namespace {

constexpr std::string_view IDLE_ANIMATION = "00_idle";
constexpr std::string_view IDLE_THINKING = "00_idle_thinking";
constexpr std::string_view REFUSAL_ANIMATION = IDLE_THINKING;
constexpr std::string_view IDLE_WAVE = "00_idle_wave";
constexpr std::string_view IDLE_TIRED_START = "00_idle_tired_start";
constexpr std::string_view IDLE_TIRED_LOOP = "00_idle_tired_loop";
constexpr std::string_view IDLE_TIRED_END = "00_idle_tired_end";

// Whole seconds; the upper bounds are excluded.
constexpr int IDLE_ANIM_CHANGE_TIME_MIN = 5, IDLE_ANIM_CHANGE_TIME_MAX = 8;
// With the upper bounds excluded, the first variation is due after 5 to 7 seconds and later ones
// follow 10 to 14 seconds apart.
constexpr int IDLE_ANIM_CHANGE_REPEAT_MIN = 10, IDLE_ANIM_CHANGE_REPEAT_MAX = 15;
constexpr int TIRED_ANIMATION_LENGTH_MIN = 3, TIRED_ANIMATION_LENGTH_MAX = 6;

constexpr float RANDOM_IDLE_ANIMATION_CHANCE_SPLIT = 0.33f;
constexpr float CANCEL_TIRED_ANIMATION_MIX_TIME = 0.3f;

float WholeSeconds(int from, int to) { return static_cast<float>(Random::Whole(from, to)); }

std::string_view DrawVariation()
{
    // Splits the range into near thirds: up to 0.33 gives the doze, up to 0.66 thinking, and the
    // rest waving. A draw of 0.5 gives thinking, 0.7 a wave.
    const float value = Random::Number(0, 1);
    if (value <= RANDOM_IDLE_ANIMATION_CHANCE_SPLIT)
        return IDLE_TIRED_START;
    return value <= 2 * RANDOM_IDLE_ANIMATION_CHANCE_SPLIT ? IDLE_THINKING : IDLE_WAVE;
}

} // namespace

void DiziVediruRobotController::PlayIdleAnimations()
{
    // A blocking sequence keeps its clip and, where it has blocked the chair, keeps that too; the
    // state entered after it calls this again.
    if (isAnimationPlaying)
        return;
    chairPlacement->BlockInteraction = false;
    Play(IDLE_ANIMATION, true);
    // Idle is entered often, but one routine at a time keeps the rhythm. Zero means that none
    // runs.
    if (idleVariations == 0)
        idleVariations = StartRoutine(VaryIdle());
}

/// Ends with a doze.
engine::Routine DiziVediruRobotController::VaryIdle()
{
    const float delay = WholeSeconds(IDLE_ANIM_CHANGE_TIME_MIN, IDLE_ANIM_CHANGE_TIME_MAX);
    const float period = WholeSeconds(IDLE_ANIM_CHANGE_REPEAT_MIN, IDLE_ANIM_CHANGE_REPEAT_MAX);
    // Both waits are drawn once per run. With 6 and 12, variations are due after 6, 18 and 30
    // seconds. A doze ends the loop, and the next idle starts it anew with the short wait.
    for (float wait = delay; !isTired; wait = period) {
        co_await engine::Seconds(wait);
        // A turn that falls into a blocking sequence or another state is skipped, not made up for.
        if (!isAnimationPlaying && currentGlamRobotState == GlamRobotState::Idle)
            PlayIdleVariation();
    }
    idleVariations = 0;
}

void DiziVediruRobotController::PlayIdleVariation()
{
    std::string_view clip = DrawVariation();
    // A third repeat is drawn again, but just once, so it stays possible: after two waves, another
    // has a chance of about 0.34 * 0.34, or 12 percent.
    if (lastPlayedAnimations == std::array{clip, clip})
        clip = DrawVariation();
    lastPlayedAnimations = {clip, lastPlayedAnimations[0]};
    if (clip == IDLE_TIRED_START)
        return StartTiredSequence();

    // Queued behind the idle loop instead of replacing it. The busy flag stays off, so the hands
    // remain usable during a variation.
    const Clip entry = skeletonAnimation->GetTracks().Queue(0, clip);
    if (clip == IDLE_THINKING) {
        SetHandSortingOrder(Hand::LeftHand);
        entry->OnEvent.Add(this, &DiziVediruRobotController::OnThinkingEvent);
    }
    PlaySound(clip == IDLE_THINKING ? Sound::SFX_RobotIdleThinking : Sound::SFX_RobotIdleWave);
    entry->OnCompleted.Add(this, [this](TrackEntry&) { SetRobotState(GlamRobotState::Idle); });
}

void DiziVediruRobotController::PlayRefusalAnimation()
{
    SetHandSortingOrder(Hand::LeftHand);
    PlayBlocking(REFUSAL_ANIMATION, GlamRobotState::Idle)
        ->OnEvent.Add(this, &DiziVediruRobotController::OnThinkingEvent);
}

// Dozing

void DiziVediruRobotController::StartTiredSequence()
{
    // Dozing does not block the robot; this flag is what lets a hand change or a new state
    // interrupt it.
    isTired = true;
    PlaySound(Sound::SFX_RobotIdleTiredStart);
    Play(IDLE_TIRED_START)->OnCompleted.Add(this, [this](TrackEntry&) {
        Play(IDLE_TIRED_LOOP, true);
        tiredEndTweenId =
            engine::Tween::Call(*this, WholeSeconds(TIRED_ANIMATION_LENGTH_MIN, TIRED_ANIMATION_LENGTH_MAX),
                                [this] { EndTiredSequence(); });
    });
}

void DiziVediruRobotController::EndTiredSequence()
{
    PlaySound(Sound::SFX_RobotIdleTiredEnd);
    Play(IDLE_TIRED_END)->OnCompleted.Add(this, [this](TrackEntry&) {
        // Cleared before the state change, or SetRobotState would treat the finished doze as one
        // to cancel.
        isTired = false;
        SetRobotState(GlamRobotState::Idle);
    });
}

void DiziVediruRobotController::CancelTiredSequence()
{
    if (!std::exchange(isTired, false))
        return;
    skeletonAnimation->GetTracks().FadeOut(0, CANCEL_TIRED_ANIMATION_MIX_TIME);
    // Otherwise the pending call would play the waking clip over whatever the robot does by then.
    engine::Tween::Cancel(tiredEndTweenId);
}

} // namespace VidorudIvode
