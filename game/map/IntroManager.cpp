/*
 * Moves one timeline between its start, the title, and its end, the town, and publishes the state
 * that map input and building sequences wait for. Both directions first pass through Transition,
 * in which neither canvas group is interactive. A delayed call then sets the final state; it is
 * timed by the timeline's length over speed and does not ask the timeline itself.
 */
#include "game/map/IntroManager.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

namespace {

engine::PerRun<bool> hasShownIntro;

} // namespace

void IntroManager::Fields(engine::FieldVisitor& f)
{
    f("speed", speed);
    f("timeline", timeline);
    f("introCanvasGroup", introCanvasGroup);
    f("mapCanvasGroup", mapCanvasGroup);
    f("OnIntroStateChanged", OnIntroStateChanged);
    f.Getter("State", this, &IntroManager::State);
    f.Method("StartSequenceToMap", this, &IntroManager::StartSequenceToMap);
    f.Method("StartSequenceToIntro", this, &IntroManager::StartSequenceToIntro);
}

void IntroManager::Created()
{
    MonoSingleton::Created();
    timelineFullDuration = timeline->Duration();
    sequenceAdjustedDuration = timelineFullDuration / speed;
    // The exchange returns the old flag, so the first creation in a run gets true here and later
    // ones get false.
    const bool isTitleDue = !std::exchange(*hasShownIntro, true);
    Show(isTitleDue ? 0 : timelineFullDuration);
    SetState(isTitleDue ? IntroState::Intro : IntroState::Map);
}

void IntroManager::Show(float time)
{
    timeline->SetTime(time);
    timeline->Evaluate();
}

void IntroManager::SetState(IntroState newState)
{
    state = newState;
    OnIntroStateChanged(newState);
    const auto open = [](engine::CanvasGroup& group, bool on) {
        group.SetInteractable(on);
        group.SetBlocksTouches(on);
    };
    open(*introCanvasGroup, state == IntroState::Intro);
    open(*mapCanvasGroup, state == IntroState::Map);
}

void IntroManager::StartSequenceToMap()
{
    SetState(IntroState::Transition);
    // A backward run still in progress would keep writing its own time over the playback.
    StopRoutine(reverseCoroutine);
    timeline->speed = speed;
    timeline->Play();
    ChangeStateAfterSequence(IntroState::Map);
}

void IntroManager::StartSequenceToIntro()
{
    SetState(IntroState::Transition);
    StopRoutine(reverseCoroutine);
    timeline->Stop();
    reverseCoroutine = StartRoutine(PlayBackwards());
    ChangeStateAfterSequence(IntroState::Intro);
}

engine::Routine IntroManager::PlayBackwards()
{
    for (float left = timelineFullDuration; left > 0; co_await engine::NextFrame()) {
        // The clamp makes the last step show time 0 exactly, after which the loop ends.
        left = std::max(left - engine::Time::Delta() * speed, 0.0f);
        Show(left);
    }
}

void IntroManager::ChangeStateAfterSequence(IntroState target)
{
    // Without this, a call left from the opposite direction could set its state in the middle of
    // the new sequence.
    engine::Tween::Cancel(sequenceTweenId);
    sequenceTweenId = engine::Tween::Call(*this, sequenceAdjustedDuration, [this, target] { SetState(target); });
}

} // namespace VidorudIvode
