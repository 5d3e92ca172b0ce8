#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// An item's reaction to a tap.
class ClickActionBase : public engine::Component {
public:
    /// Runs the action for a tap, unless it is blocked.
    void HandleClick();
    /// Stops or undoes what a tap started. Called when the item is picked up.
    void CancelClick() { CancelClickAction(); }
    /// Runs the action from code, even while it is blocked.
    void ExecuteActionFromOutside() { ExecuteClickAction(); }

    bool BlockInteraction = false; // taps do nothing
    engine::Event<> OnHandleClick; // raised after the action ran for a tap

    void Fields(engine::FieldVisitor& f) override;

protected:
    virtual void CancelClickAction() = 0;
    virtual void ExecuteClickAction() = 0;
};

} // namespace VidorudIvode
