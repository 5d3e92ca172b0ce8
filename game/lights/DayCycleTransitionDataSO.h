#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Vec.h"
#include "engine/time/Ease.h"

namespace LightsSystem {

/// Timing of a day-night transition. A random delay keeps the town's lamps from all switching at once.
class DayCycleTransitionDataSO final : public engine::Asset {
public:
    float Duration() const { return duration; }
    engine::Ease Curve() const { return curve; }
    float Delay() const; // a new random value on each call if randomizeDelay is set

    void Fields(engine::FieldVisitor& f) override;

private:
    float duration = 0;
    engine::Ease curve = engine::Ease::Linear;
    float delay = 0;
    bool randomizeDelay = true;
    engine::Vec2 delayRange{0.5f, 2};
};

} // namespace LightsSystem
