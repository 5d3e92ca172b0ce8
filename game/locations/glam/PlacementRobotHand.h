#pragma once

#include "game/placement/placements/PlacementSpecificSpot.h"

namespace VidorudIvode {

class DiziVediruRobotController;

/// The hand of the glam studio's robot. It takes one item and pushes off whatever that carries.
class PlacementRobotHand final : public PlacementSpecificSpot {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    /// Moves an item that is already in the hand so that it hangs below it by half its height.
    void UpdateHandPlacement(ItemBase& item) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<DiziVediruRobotController> robotController;
};

} // namespace VidorudIvode
