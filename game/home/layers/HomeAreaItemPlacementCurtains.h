#pragma once

#include "game/home/Forward.h"
#include "game/home/layers/PlacementLayers.h"

namespace engine {
class BoxCollider;
}

namespace VidorudIvode::HomeCustomization {

/// On the nearest fitting curtain holder that it touches, else on the wall, else on a holder in view, a free one if
/// there is one. It takes the holder only when it is put down, since that removes the curtain which hangs there.
class HomeAreaItemPlacementCurtains final : public HomeAreaItemPlacementWall {
public:
    void PlaceToAvailablePosition() override { PlaceAt(GetTransform().Position().XY()); }
    void PlaceToAvailablePositionAt(Vec2 target) override;
    void PlaceAt(Vec2 place) override;
    bool IsFree(Vec2 place) const override;
    /// The same at once: no glide and no OnPlacementFinished.
    void TryToPerformPlacement(Vec2 target);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    std::optional<Vec2> GetAvailablePos(Vec2 position) const override;

private:
    static constexpr const char* CURTAINS_HOLDER_LAYER = "Unique";

    const CurtainsHolder* FindNearestHolder(Vec2 position) const; // that it touches there
    const CurtainsHolder* FindFreeHolderInView(Vec2 position) const;
    const CurtainsHolder* FindHolderToReplace(Vec2 position) const;
    template <class Condition>
    const CurtainsHolder* FindHolder(Vec2 position, const engine::Rect& area, Condition isWanted) const;
    void TakeHolderAt(Vec2 position);

    Vec2 placementOffset;
    engine::Ref<engine::BoxCollider> selfArea;
    engine::Ref<CurtainsController> curtainsController;
};

} // namespace VidorudIvode::HomeCustomization
