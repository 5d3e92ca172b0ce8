#pragma once

#include "game/lights/DayCycleComponent.h"

namespace engine {
class Button;
}

namespace LightsSystem {

/// A sun by night and a moon by day: what a tap will bring.
class DayCycleButton final : public DayCycleComponent {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    void Show(DayCycle dayCycle, bool animate) override;

private:
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Object> dayImage;
    engine::Ref<engine::Object> nightImage;
};

} // namespace LightsSystem
