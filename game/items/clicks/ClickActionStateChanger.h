#pragma once

#include "game/core/records/ISavableComponent.h"
#include "game/items/clicks/ClickActionBase.h"

namespace VidorudIvode {

/// What is remembered of a thing that has states.
struct StateSaveData {
    int stateIndex = 0;
    void Fields(engine::FieldVisitor& f);
};

/// A lamp, a tap, a door: goes from one state to the next with each tap. Others may set the state,
/// also to one that it has no look for: that is kept and told, and nothing else changes.
class ClickActionStateChanger : public ClickActionBase, public ISavableComponent {
public:
    int CurrentState() const { return currentState; }
    /// Reactions take their time when the player caused the change, and else jump to the new state.
    void SetClickState(int state, bool playerClicked);
    void ExecuteClickActionFromEvent() { ExecuteClickAction(); }
    engine::Event<int, bool> OnClickStateChanged; // the state, and whether the player changed it

    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return ComponentState::Unknown; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override { ExecuteStateChangeActions(false); }

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;
    /// Shows the state. Those who override it tell of the change by calling this first.
    virtual void ExecuteStateChangeActions(bool playerClicked);

    /// The entry for the current state in a list with one for each, or none.
    template <class T>
    T* EntryOfState(std::vector<T>& perState) const
    {
        const bool exists = currentState >= 0 && static_cast<size_t>(currentState) < perState.size();
        return exists ? &perState[static_cast<size_t>(currentState)] : nullptr;
    }

private:
    bool loopStates = false; // the first follows the last
    int statesCount = 1;     // the last one; the first is 0
    int currentState = 0;
};

} // namespace VidorudIvode
