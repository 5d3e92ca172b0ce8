#pragma once

#include "engine/time/Routine.h"
#include "game/placement/PlacementBase.h"

#include <vector>

namespace VidorudIvode {

/// Joins garlands side by side. The others hang in the container of the chain's root, whose bounds
/// cover them all. Links are not saved: they are rebuilt from the container.
class PlacementGarland final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;
    Vec2 GetPlacementLocalPosition(ItemsContainer& container, Vec2 target, ItemBase& item) const override;

    /// Takes off the piece nearest to the point, if it is an end of the chain.
    void DisconnectGarland(Vec2 clickedPoint);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;

private:
    static constexpr size_t MAX_CHAIN_COUNT = 3;

    Vec2 Anchor(bool left) const { return (left ? leftPoint : rightPoint)->GetTransform().Position().XY(); }
    /// True for this garland's left side, which also wins a tie.
    bool DetermineWhichSideIsClosest(const PlacementGarland& other) const;
    bool CanRemoveGarland() const { return !leftConnection || !rightConnection; }
    /// From the left end to the right end.
    std::vector<PlacementGarland*> GetAllConnectedGarlands() const;
    /// Garlands in the container that have no link yet, because they are still flying in or were just restored.
    std::vector<PlacementGarland*> UnlinkedPieces() const;

    void ItemPlaced(ItemBase& item);
    void ItemRemoved(ItemBase& item);
    engine::Routine JoinAtEndOfFrame();
    void ConnectGarland(PlacementGarland& other, bool placedOnLeftAnchor);
    void DisconnectGarland(PlacementGarland& other);
    void SetAttached(bool attached);
    void UpdateGarlandChainBounds();

    engine::Ref<engine::Object> leftPoint;
    engine::Ref<engine::Object> rightPoint;
    engine::Ref<BoundsCollider> boundsCollider;
    engine::Ref<OverlapCollider> overlapCollider; // the box of this piece alone

    engine::Ref<PlacementGarland> leftConnection;
    engine::Ref<PlacementGarland> rightConnection;
    engine::Ref<PlacementGarland> ParentGarland; // null for the root
};

} // namespace VidorudIvode
