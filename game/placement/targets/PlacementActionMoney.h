#pragma once

#include "game/placement/targets/PlacementSlotBase.h"

namespace VidorudIvode {

/// The money tray of a till.
class PlacementActionMoney final : public PlacementSlotBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
};

} // namespace VidorudIvode
