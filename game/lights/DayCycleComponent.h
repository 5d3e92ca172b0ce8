#pragma once

#include "engine/scene/Component.h"
#include "game/lights/GlobalLightsData.h"

#include <optional>

namespace LightsSystem {

/// Changes something with the time of day: in time while it looks on, and else at once.
class DayCycleComponent : public engine::Component {
public:
    void SwitchedOn() override;
    void SwitchedOff() override;

protected:
    /// Not called again for the time of day that is shown already.
    virtual void Show(DayCycle dayCycle, bool animate) = 0;

private:
    void OnDayCycleChanged(DayCycle dayCycle) { Follow(dayCycle, true); }
    void Follow(DayCycle dayCycle, bool animate);

    std::optional<DayCycle> currentDayCycle;
};

} // namespace LightsSystem
