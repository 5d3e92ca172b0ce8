#pragma once

#include "engine/core/Color.h"
#include "game/items/drag/actions/DragActionBase.h"

namespace VidorudIvode::HomeCustomization {

/// Pulses a dragged home item while it is over a spot where it would not stay.
class ActionDragPlacementCheck final : public DragActionBase {
public:
    void ResetPlacementColorEffect();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void LateUpdate() override;

protected:
    void OnDraggingStarted() override { SetFrames(true); }
    void OnDraggingStopped() override { ResetPlacementColorEffect(); }

private:
    void SetPlacementCorrect(bool correct);

    engine::Color incorrectPlacementColor{1, 0.35f, 0.35f, 1};
    bool isPlacementCorrect = true;
};

} // namespace VidorudIvode::HomeCustomization
