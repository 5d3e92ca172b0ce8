/*
 * Steps a state index and announces each change. Taps, FollowLock and loaded records meet in
 * SetClickState, which stores the index before it calls the virtual ExecuteStateChangeActions, so
 * overrides and listeners already see the new state in CurrentState. playerClicked travels along
 * to tell them whether to animate.
 */
#include "game/items/clicks/ClickActionStateChanger.h"

#include "engine/core/Log.h"

namespace VidorudIvode {

void StateSaveData::Fields(engine::FieldVisitor& f) { f("stateIndex", stateIndex); }

void ClickActionStateChanger::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("loopStates", loopStates);
    f("statesCount", statesCount);
    f("currentState", currentState);
    f("OnClickStateChanged", OnClickStateChanged);
    f.Getter("CurrentState", this, &ClickActionStateChanger::CurrentState);
    f.Method("ExecuteClickActionFromEvent", this, &ClickActionStateChanger::ExecuteClickActionFromEvent);
    f.Method("FollowLock", this, &ClickActionStateChanger::FollowLock);
}

void ClickActionStateChanger::Validate()
{
    // A count of 0 is not checked.
    if (const size_t listed = ListedStates(); listed != 0 && listed != static_cast<size_t>(statesCount) + 1)
        engine::LogError("{}: statesCount is {} but {} states are listed; it is the index of the last",
                         GetObject().Name(), statesCount, listed);
}

void ClickActionStateChanger::SetClickState(int state, bool playerClicked)
{
    currentState = state;
    ExecuteStateChangeActions(playerClicked);
}

void ClickActionStateChanger::ExecuteClickAction()
{
    // With a statesCount of 2, taps give 1, 2 and then 0 if loopStates is set. Otherwise the state
    // stays at 2, and each further tap still runs the actions.
    const int afterLast = loopStates ? 0 : statesCount;
    SetClickState(currentState < statesCount ? currentState + 1 : afterLast, true);
}

void ClickActionStateChanger::FollowLock()
{
    // Blocked means state 0, unblocked the last state. The comparison avoids raising the event
    // when nothing changes, and passing true lets the change animate like a tap.
    if (const int state = BlockInteraction ? 0 : statesCount; state != currentState)
        SetClickState(state, true);
}

void ClickActionStateChanger::ExecuteStateChangeActions(bool playerClicked)
{
    OnClickStateChanged(currentState, playerClicked);
}

// Runs the actions even if the index is unchanged, so that the scene is brought in line with the
// record.
void ClickActionStateChanger::Restore(const StateSaveData& record) { SetClickState(record.stateIndex, false); }

StateSaveData ClickActionStateChanger::State() const { return {currentState}; }

} // namespace VidorudIvode
