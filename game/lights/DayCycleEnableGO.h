#pragma once

#include "engine/scene/Component.h"
#include "game/lights/GlobalLightsData.h"

namespace LightsSystem {

/// Its object is there only by night, or only by day.
class DayCycleEnableGO final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void Show(DayCycle dayCycle);

    DayCycle enableOnCycle = DayCycle::Night;
};

} // namespace LightsSystem
