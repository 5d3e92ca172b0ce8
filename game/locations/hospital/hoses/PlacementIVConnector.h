#pragma once

#include "game/placement/placements/PlacementSpecificSpot.h"

namespace VidorudIvode {

class IVBagController;

/// The holder on an IV stand, which takes only the end of its own line.
class PlacementIVConnector final : public PlacementSpecificSpot {
public:
    bool CanInteractWith(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<IVBagController> bagController;
};

} // namespace VidorudIvode
