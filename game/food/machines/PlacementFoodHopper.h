#pragma once

#include "game/placement/placements/PlacementSpecificSpot.h"

namespace VidorudIvode {

/// The opening of a machine that uses up what it takes: food, also on a dish or a tray, but nothing that somebody might
/// miss, such as a key or a photo.
class PlacementFoodHopper final : public PlacementSpecificSpot {
public:
    bool CanInteractWith(ItemBase& item) const override;
};

} // namespace VidorudIvode
