/*
 * Passes the settings of the flight arc and of the landing bounce to a field visitor, each under
 * the name of its member; neither type computes anything here.
 */
#include "game/placement/PlacementCurves.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void PlacementCurveSO::Fields(engine::FieldVisitor& f)
{
    f("PlaceCurveStrength", PlaceCurveStrength);
    f("PlaceYCurve", PlaceYCurve);
}

void PlacementBounceSO::Fields(engine::FieldVisitor& f)
{
    f("AdjustBounceStrengthByDistance", AdjustBounceStrengthByDistance);
    f("MinDistForBounce", MinDistForBounce);
    f("BounceStrength", BounceStrength);
    f("BounceDuration", BounceDuration);
    f("BounceCurve", BounceCurve);
}

} // namespace VidorudIvode
