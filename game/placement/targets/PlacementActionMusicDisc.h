#pragma once

#include "game/placement/targets/PlacementSlotBase.h"

namespace VidorudIvode {

/// The turntable of a record player. Nothing can be stacked on a disc that lies there.
class PlacementActionMusicDisc final : public PlacementSlotBase {
public:
    bool CanInteractWith(ItemBase& item) const override;

    void Created() override;

private:
    void OnDiscPlacementStart(ItemBase& item, bool onSceneStart);
    void OnDiscRemoved(ItemBase& item);
};

} // namespace VidorudIvode
