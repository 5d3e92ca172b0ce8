/*
 * Runs one state at a time, with Exit of the old before Enter of the new.
 */
#pragma once

#include "engine/core/Ref.h"

namespace MimicChest {

class IState {
public:
    virtual void Enter() = 0;
    virtual void Tick() {}
    virtual void Exit() {}

protected:
    ~IState() = default;
};

class StateMachine {
public:
    /// Does nothing for the current state.
    void Set(IState& next)
    {
        if (current == &next)
            return;
        if (current)
            current->Exit();
        // Set before Enter, so that a state which changes state inside its own Enter is itself
        // exited properly.
        current = next;
        next.Enter();
    }

    void Tick()
    {
        if (current)
            current->Tick();
    }

private:
    engine::Ref<IState> current;
};

} // namespace MimicChest
