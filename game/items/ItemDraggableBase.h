#pragma once

#include "engine/core/Vec.h"
#include "game/items/ItemBase.h"
#include "game/items/drag/DragControllerBase.h"

#include <memory>

namespace VidorudIvode {

/// An item that the player can drag. It is released when the app loses the focus or the item is hidden.
class ItemDraggableBase : public ItemBase {
public:
    DragControllerBase* GetDragController() const { return dragController.Get(); }
    const std::shared_ptr<InputHandler>& GetInputHandler() const { return inputHandler; }

    virtual void EnterDraggingState() = 0;
    virtual void ExitDraggingState() = 0;
    virtual void FindNewPlacementAtCameraCenter(engine::Vec3 /*offset*/) {}
    virtual void CancelDraggingState() {}
    /// Call it when the finger lifts, before the drag ends. The item trails behind a quick finger, but the drop
    /// decision must see it where it was let go.
    void CatchUpWithFinger();
    virtual void ToggleCustomizationMode(bool /*shouldEnable*/) {}
    virtual void UpdateSavableComponent(const std::string& /*path*/) {}

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void SwitchedOff() override;
    void Paused(bool paused) override;
    void Focused(bool focused) override;

protected:
    /// Ends a touch that gets no pointer up: the app was paused or lost the focus, or the item was hidden.
    virtual void LetGo();

    std::shared_ptr<InputHandler> inputHandler; // the finger that holds it

private:
    engine::Ref<DragControllerBase> dragController;
};

} // namespace VidorudIvode
