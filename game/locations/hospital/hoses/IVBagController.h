#pragma once

#include "game/locations/hospital/hoses/Tether.h"

namespace VidorudIvode {

class IVBagConnector;
class SavableStaticItem;

/// An IV stand. It keeps its own connector on the line, and creates one if it has none.
class IVBagController final : public engine::Component {
public:
    /// Its instance id pairs the stand with its connector.
    SavableStaticItem* BagSavableItem() const { return savableItem.Get(); }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override { connector.Update(); }

private:
    static constexpr float MASK_MAX_DISTANCE = 7;

    IVBagConnector* FindOrCreateConnector() const;

    engine::Ref<SavableStaticItem> savableItem;
    engine::Ref<FuelPumpVisualTransformFollower> fuelPumpVisualTransformFollower;
    engine::Ref<PlacementBase> placementSpecificSpot; // the holder
    engine::Ref<engine::Object> distanceOrigin;
    engine::Ref<ItemDraggable> connectorObject; // a template

    Tether connector{MASK_MAX_DISTANCE};
};

} // namespace VidorudIvode
