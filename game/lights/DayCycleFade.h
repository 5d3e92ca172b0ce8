#pragma once

#include "engine/assets/Checked.h"
#include "game/lights/DayCycleComponent.h"

namespace LightsSystem {

class DayCycleRecolorDataSO;
class DayCycleTransitionDataSO;

/// Fades the alpha of the object's renderer when the day cycle changes, and leaves its colour alone.
class DayCycleFadeBase : public DayCycleComponent, public engine::Checked {
public:
    void Fields(engine::FieldVisitor& f) override;
    std::vector<std::string> FindFaults() const override;

protected:
    void FadeTo(float alpha, bool animate, bool useDelay);

private:
    engine::Ref<DayCycleTransitionDataSO> transitionData;
    int fadeTweenId = -1;
};

/// Fades in for the night or for the day, after the transition's delay: stars, glows, sunbeams.
class DayCycleFade final : public DayCycleFadeBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void Show(DayCycle dayCycle, bool animate) override;

private:
    float fadeInAlpha = 1;
    float fadeOutAlpha = 0;
    DayCycle fadeInCycle = DayCycle::Night;
};

/// Fades to the alpha of the cycle's colour without a delay, in step with a DayCycleRecolor that uses the same data.
class DayCycleFadeWithRecolor final : public DayCycleFadeBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void Show(DayCycle dayCycle, bool animate) override;

private:
    engine::Ref<DayCycleRecolorDataSO> colorData;
};

} // namespace LightsSystem
