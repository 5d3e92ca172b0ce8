#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// What happens when a thing is tapped.
class ClickActionBase : public engine::Component {
public:
    /// A tap.
    void HandleClick();
    /// What a tap started ends, or is undone: the thing is being picked up.
    void CancelClick() { CancelClickAction(); }
    /// The same effect without a tap, also while taps are blocked.
    void ExecuteActionFromOutside() { ExecuteClickAction(); }

    bool BlockInteraction = false; // taps do nothing
    engine::Event<> OnHandleClick; // after a tap has had its effect

    void Fields(engine::FieldVisitor& f) override;

protected:
    virtual void CancelClickAction() = 0;
    virtual void ExecuteClickAction() = 0;
};

} // namespace VidorudIvode
