#pragma once

#include "game/items/actions/FlagActions.h"

namespace VidorudIvode {

/// An action that reacts to its own item being picked up and put down. It ignores other items.
class DragActionBase : public FlagAction {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    virtual void OnDraggingStarted() = 0;
    virtual void OnDraggingStopped() = 0;

    engine::Ref<DragControllerBase> dragController;
};

} // namespace VidorudIvode
