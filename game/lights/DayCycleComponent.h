#pragma once

#include "engine/scene/Component.h"
#include "game/lights/GlobalLightsData.h"

#include <optional>

namespace LightsSystem {

/// Base of components that follow day and night: animated while switched on, instant when being switched on.
class DayCycleComponent : public engine::Component {
public:
    void SwitchedOn() override;
    void SwitchedOff() override;

protected:
    /// Called only when the day cycle differs from the one last shown.
    virtual void Show(DayCycle dayCycle, bool animate) = 0;

private:
    void OnDayCycleChanged(DayCycle dayCycle) { Follow(dayCycle, true); }
    void Follow(DayCycle dayCycle, bool animate);

    std::optional<DayCycle> currentDayCycle;
};

} // namespace LightsSystem
