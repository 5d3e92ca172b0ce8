#pragma once

#include "engine/render/SortingGroup.h"
#include "game/locations/hospital/hoses/Tether.h"

namespace VidorudIvode {

/// Marks the oxygen mask.
class OxygenMaskController final : public HoseEnd {};

/// Keeps the oxygen mask on its hose, and draws the hose over the avatar that wears it. A lost mask is not replaced.
class OxygenStationController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override { mask.Update(); }

private:
    static constexpr float MASK_MAX_DISTANCE = 7;

    void SortHose();

    engine::Ref<FuelPumpVisualTransformFollower> fuelPumpVisualTransformFollower;
    engine::Ref<engine::Object> distanceOrigin;
    engine::Ref<PlacementBase> oxygenMaskPlacement; // the holder
    engine::Ref<engine::SortingGroup> sortingGroup; // of the hose

    Tether mask{MASK_MAX_DISTANCE};
};

} // namespace VidorudIvode
