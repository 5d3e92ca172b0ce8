#pragma once

#include "game/people/hands/Forward.h"
#include "game/placement/PlacementBase.h"

#include <vector>

namespace VidorudIvode {

/// The face as a drop target for what the mouth does not use: a hand takes it, an empty one if possible.
class FacePlacement final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    HandPlacementBase* HandFor(ItemBase& item) const;

    std::vector<engine::Ref<HandPlacementBase>> hands;
};

} // namespace VidorudIvode
