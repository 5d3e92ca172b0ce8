#pragma once

#include "game/placement/placements/PlacementSpecificSpot.h"

namespace VidorudIvode {

/// Takes one item to be wrapped, with what is inside it but without what lies on it.
class PlacementPackingArea final : public PlacementSpecificSpot {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;

private:
    void DropWhatLiesOnTop(ItemBase& item);
};

} // namespace VidorudIvode
