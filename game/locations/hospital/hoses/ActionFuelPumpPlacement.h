#pragma once

#include "game/items/actions/FlagActions.h"

namespace VidorudIvode {

/// Marks the fuel pump, and passes its state on to the station.
class ActionFuelPumpPlacement final : public FlagAction {
public:
    const engine::Object* PlaceSpot() const { return placeSpot.Get(); } // the point that meets the holder
    bool CanInteractWith(ItemBase& other) const override;
    void SetChargingState(bool state) const;
    void ReturnFuelPump() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Object> placeSpot;
};

} // namespace VidorudIvode
