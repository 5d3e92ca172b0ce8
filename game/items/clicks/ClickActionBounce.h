#pragma once

#include "engine/core/Vec.h"
#include "game/items/clicks/ClickActionBase.h"

namespace VidorudIvode {

/// The thing swells for a moment, to show that it has felt the finger.
class ClickActionBounce final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override;
    void ExecuteClickAction() override;

private:
    float scaleMultiplier = 1;
    engine::Ref<engine::Object> optionalBounceTarget; // else the object above this one
    int clickAnimTweenId = -1;
    engine::Vec3 currentScale{1, 1, 1}; // before the bounce
};

} // namespace VidorudIvode
