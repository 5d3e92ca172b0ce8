#pragma once

#include "engine/core/Vec.h"
#include "game/items/clicks/ClickActionBase.h"

namespace VidorudIvode {

/// Briefly scales the item up as feedback for a tap.
class ClickActionBounce final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override;
    void ExecuteClickAction() override;

private:
    float scaleMultiplier = 1;
    engine::Ref<engine::Object> optionalBounceTarget; // default: the parent object
    int clickAnimTweenId = -1;
    engine::Vec3 currentScale{1, 1, 1}; // before the bounce
};

} // namespace VidorudIvode
