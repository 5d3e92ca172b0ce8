#pragma once

#include "game/items/actions/ActionBase.h"
#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// Takes only clothing that is made for hangers, by its hook point.
class PlacementClothesHanger final : public PlacementBase, public IHookPosHandler {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    Vec2 GetPlacePos(ItemBase& item) const override;
};

} // namespace VidorudIvode
