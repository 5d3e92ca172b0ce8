#pragma once

#include "game/placement/placements/PlacementSpecificSpot.h"

namespace VidorudIvode {

class LegoBrickController;

/// One stud of a toy brick. It takes another brick by that one's nearest port, if the assembly has room.
class PlacementLego final : public PlacementSpecificSpot {
public:
    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;
    bool CanBePlaced(const LegoBrickController& other) const;

    void Created() override;

private:
    static engine::Routine AttachAtEndOfFrame(engine::Ref<PlacementLego> stud, engine::Ref<ItemBase> item);
    void OnPlacementStart(ItemBase& item, bool onSceneStart);
    void Attach(ItemBase& item);
    void Detach(ItemBase& item);
    LegoBrickController* OwnBrick() const;
};

} // namespace VidorudIvode
