#pragma once

#include "game/lights/DayCycleComponent.h"

namespace engine {
class Button;
}

namespace LightsSystem {

/// Toggles day and night. Shows a sun at night and a moon by day.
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
