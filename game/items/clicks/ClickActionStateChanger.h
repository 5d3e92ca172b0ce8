#pragma once

#include "game/core/records/SavableComponent.h"
#include "game/items/clicks/ClickActionBase.h"

namespace VidorudIvode {

/// The saved record of a ClickActionStateChanger.
struct StateSaveData {
    int stateIndex = 0;
    void Fields(engine::FieldVisitor& f);
};

/// Advances to the next state on each tap: a lamp, a water tap, a door. Code may set any state; one without a visual is
/// still stored and reported, but changes nothing else.
class ClickActionStateChanger : public ClickActionBase, public SavableComponent<StateSaveData> {
public:
    int CurrentState() const { return currentState; }
    /// Listeners animate the change if `playerClicked` is set, and otherwise snap to the new state.
    void SetClickState(int state, bool playerClicked);
    void ExecuteClickActionFromEvent() { ExecuteClickAction(); }
    /// For the events of a lock that blocks this: state 0 while it is locked, the last state once it is open.
    void FollowLock();
    engine::Event<int, bool> OnClickStateChanged; // the state, and whether the player changed it

    StateSaveData State() const override;
    void Restore(const StateSaveData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override { ExecuteStateChangeActions(false); }

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;
    /// Applies the state. Overrides must call the base first to raise OnClickStateChanged.
    virtual void ExecuteStateChangeActions(bool playerClicked);

    /// How many states the component describes; 0 if it lists none.
    virtual size_t ListedStates() const { return 0; }

    /// The current state's entry in a per-state list, or null.
    template <class T>
    T* EntryOfState(std::vector<T>& perState) const
    {
        const bool exists = currentState >= 0 && static_cast<size_t>(currentState) < perState.size();
        return exists ? &perState[static_cast<size_t>(currentState)] : nullptr;
    }

private:
    bool loopStates = false; // wrap from the last state to 0
    int statesCount = 1;     // index of the last state, not a count
    int currentState = 0;
};

} // namespace VidorudIvode
