#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Vec.h"
#include "engine/time/Ease.h"

namespace LightsSystem {

/// How things go from their look by day to that by night. Not all lamps of a town come on at once.
class DayCycleTransitionDataSO final : public engine::Asset {
public:
    float Duration() const { return duration; }
    engine::Ease Curve() const { return curve; }
    float Delay() const; // another one with each call, if it is left to chance

    void Fields(engine::FieldVisitor& f) override;

private:
    float duration = 0;
    engine::Ease curve = engine::Ease::Linear;
    float delay = 0;
    bool randomizeDelay = true;
    engine::Vec2 delayRange{0.5f, 2};
};

} // namespace LightsSystem
