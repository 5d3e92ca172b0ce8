#pragma once

#include "engine/assets/Asset.h"
#include "engine/time/Curve.h"

namespace VidorudIvode {

/// The arc along which a thing flies to its place. It lands there when the curve ends at 0.
class PlacementCurveSO final : public engine::Asset {
public:
    float PlaceCurveStrength = 0;
    engine::Curve PlaceYCurve; // height over the way, for each unit to the side

    void Fields(engine::FieldVisitor& f) override;
};

/// How it hops when it lands.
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
