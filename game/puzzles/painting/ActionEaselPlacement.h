#pragma once

#include "game/items/actions/FlagActions.h"

namespace VidorudIvode {

class DrawingCanvasController;
class PlacementEasel;

/// Marks a canvas, and links it with the easel that it stands on.
class ActionEaselPlacement final : public FlagAction {
public:
    DrawingCanvasController* CanvasController() const { return canvasController.Get(); }
    bool IsPainted() const;

    /// The canvas has been placed on this easel.
    void Initialize(PlacementEasel& easel);
    void TryEnableCollision();
    /// The canvas has left its easel.
    void TryDisableCollision();
    /// Drops the canvas below its easel, which makes no new one for it.
    void RemoveCanvas();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<DrawingCanvasController> canvasController;
    engine::Ref<PlacementEasel> placementEasel;
};

} // namespace VidorudIvode
