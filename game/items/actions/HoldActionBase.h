#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// What goes on while a finger rests on a thing.
class HoldActionBase : public engine::Component {
public:
    void HandleHold();
    void CancelHold() { CancelHoldAction(); }
    void ExecuteActionFromOutside() { ExecuteHoldAction(); }

    bool BlockInteraction = false; // fingers do nothing
    engine::Event<> OnHandleClick; // after one has had its effect

    void Fields(engine::FieldVisitor& f) override;

protected:
    virtual void CancelHoldAction() = 0;
    virtual void ExecuteHoldAction() = 0;
};

} // namespace VidorudIvode
