#pragma once

#include "engine/assets/Asset.h"
#include "engine/time/Curve.h"

namespace VidorudIvode {

/// The arc of a placement flight. The curve must end at 0 for the item to land on its target.
class PlacementCurveSO final : public engine::Asset {
public:
    float PlaceCurveStrength = 0;
    engine::Curve PlaceYCurve; // height by progress, per unit of horizontal distance

    void Fields(engine::FieldVisitor& f) override;
};

/// The bounce of an item when it lands.
class PlacementBounceSO final : public engine::Asset {
public:
    bool AdjustBounceStrengthByDistance = false;
    float MinDistForBounce = 0.1f;
    float BounceStrength = 1;
    float BounceDuration = 0.25f;
    engine::Curve BounceCurve;

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace VidorudIvode
