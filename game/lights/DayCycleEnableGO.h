#pragma once

#include "engine/scene/Component.h"
#include "game/lights/GlobalLightsData.h"

namespace LightsSystem {

/// Activates its object only at night, or only by day.
class DayCycleEnableGO final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void Show(DayCycle dayCycle);

    DayCycle enableOnCycle = DayCycle::Night;
};

} // namespace LightsSystem
