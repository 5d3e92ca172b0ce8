#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

namespace VidorudIvode {
class PositionRecorder;
}

namespace Delivery {

class DeliveryConveyor;

/// Starts one belt of the delivery station.
class DeliveryLever final : public engine::Component {
public:
    /// The station allows or forbids pulls.
    void SetActiveStatus(bool active);
    bool IsActive() const { return isActive; }

    engine::Event<> OnLeverPull; // before its belt starts

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void Pull();
    void SetReady(bool ready);
    void UpdateVisuals();

    // Commands for designers.
    void ActivateTest() { SetActiveStatus(true); }
    void DeactivateTest() { SetActiveStatus(false); }

    float readyDuration = 1;
    engine::Ref<engine::Object> activeVisualGO;
    engine::Ref<engine::Object> disabledVisualGO;
    engine::Ref<DeliveryConveyor> conveyor;
    engine::Ref<VidorudIvode::ClickHandler> clickHander;
    engine::Ref<VidorudIvode::PositionRecorder> posRecorder; // its initial pose is pulled, its target pose ready

    bool isActive = false;
    bool isReady = false; // it is back up
};

} // namespace Delivery
