#pragma once

#include "game/items/colliders/ObstacleColliderBase.h"
#include "game/placement/PlacementBase.h"

#include <vector>

namespace VidorudIvode {

/// The floor, for an item that nothing else takes. Each item has its own. It lands on a free place
/// of the floor's grid; where there is none, beside or in front of what it would stand in.
class PlacementSelf : public PlacementBase, public ISelfInvokeAction {
public:
    bool CanInteractWith(ItemBase&) const override { return false; }
    void StartAction(ItemBase& item) override;
    Vec2 GetPlacePos(ItemBase&) const override { return placePos; }

    virtual void PlaceToAvailablePosition(ItemDraggable& item, Vec2 target);
    virtual const BoxColliderBase& GetGroundCollider(const ItemDraggable& item) const;
    /// The highest place for its feet there.
    virtual float GetGroundOffset(Vec2 atPos) const;

protected:
    Vec2 placePos;

private:
    using Obstacles = std::vector<engine::Ref<ObstacleColliderBase>>;
    static constexpr int MAX_OBSTACLE_SEARCH_DEPTH = 200;

    Vec2 ApplyGroundOffset(Vec2 pos) const;
    Vec2 ApplyObstacleOffset(ItemDraggable& item, Vec2 currentPos) const;
    Vec2 FindFrontPlacementAvailablePos(Obstacles obstacles, const BoxColliderBase& ground) const;
    bool AreThereOtherObstaclesInPos(Vec2 pos, const BoxColliderBase& ground,
                                     const ObstacleColliderBase& current) const;
};

/// For things with feet apart from the rest, which always lie behind everything.
class PlacementSelfWithDepth final : public PlacementSelf {
public:
    void PlaceToAvailablePosition(ItemDraggable& item, Vec2 target) override;
    const BoxColliderBase& GetGroundCollider(const ItemDraggable&) const override { return *customGroundCollider; }
    float GetGroundOffset(Vec2 atPos) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void PutBehind(PlacementReactionData& reaction);

    engine::Ref<BoxColliderBase> customGroundCollider;
};

} // namespace VidorudIvode
