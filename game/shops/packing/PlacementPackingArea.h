#pragma once

#include "game/placement/placements/PlacementSpecificSpot.h"

namespace VidorudIvode {

/// Takes one item to be wrapped, without what was loosely stacked on it.
class PlacementPackingArea final : public PlacementSpecificSpot {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
};

} // namespace VidorudIvode
