#pragma once

#include "game/lights/DayCycleComponent.h"

namespace LightsSystem {

class DayCycleTransitionDataSO;

/// Fades the object's renderer in for the night or for the day: stars, glows, sunbeams.
class DayCycleFade final : public DayCycleComponent {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void Show(DayCycle dayCycle, bool animate) override;

private:
    engine::Ref<DayCycleTransitionDataSO> transitionData;
    float fadeInAlpha = 1;
    float fadeOutAlpha = 0;
    DayCycle fadeInCycle = DayCycle::Night;
    int fadeTweenId = -1;
};

} // namespace LightsSystem
