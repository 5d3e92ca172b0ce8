#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Base of actions that run while a finger is held on an item.
class HoldActionBase : public engine::Component {
public:
    void HandleHold();
    void CancelHold() { CancelHoldAction(); }
    void ExecuteActionFromOutside() { ExecuteHoldAction(); }

    bool BlockInteraction = false; // holds do nothing
    engine::Event<> OnHandleClick; // raised after the action ran for a hold

    void Fields(engine::FieldVisitor& f) override;

protected:
    virtual void CancelHoldAction() = 0;
    virtual void ExecuteHoldAction() = 0;
};

} // namespace VidorudIvode
