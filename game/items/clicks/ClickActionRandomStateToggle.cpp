/*
 * Keeps one object of a list active. A tap in state 0 picks a random other one, and a tap in
 * another state returns to 0; taps, resets and loaded records all go through SetState.
 */
#include "game/items/clicks/ClickActionRandomStateToggle.h"

#include "engine/core/Random.h"

#include <utility>

namespace VidorudIvode {

void ClickActionRandomStateToggle::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("objectStates", objectStates);
    f.Shown("currentState", currentState);
}

void ClickActionRandomStateToggle::ExecuteClickAction()
{
    const int count = static_cast<int>(objectStates.size());
    SetState(currentState == 0 && count > 1 ? engine::Random::Whole(1, count) : 0);
}

void ClickActionRandomStateToggle::ExecuteRandomState()
{
    // Without the reset, a toggle that is already on would be switched off instead of getting a
    // new pick.
    ResetStates();
    ExecuteClickAction();
}

void ClickActionRandomStateToggle::SetState(int state)
{
    currentState = state;
    // An index outside the list is stored but leaves the objects untouched.
    if (state < 0 || state >= static_cast<int>(objectStates.size()))
        return;
    for (int i = 0; const engine::Ref<engine::Object>& object : objectStates) {
        if (object)
            object->SetActive(i == state);
        ++i;
    }
}

void ClickActionRandomStateToggle::Restore(const StateSaveData& record)
{
    if (!std::exchange(isInitialized, true))
        SetState(record.stateIndex);
}

StateSaveData ClickActionRandomStateToggle::State() const { return {currentState}; }

} // namespace VidorudIvode
