#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/home/layers/FreePlaceSearch.h"
#include "game/items/Forward.h"

namespace VidorudIvode::HomeCustomization {

/// The layer that a home item lives on: it finds a free position there and glides the item to it.
class HomeAreaItemPlacementBase : public engine::Component {
public:
    using Vec2 = engine::Vec2;

    static constexpr const char* OBSTACLE_LAYER = "ObstacleHomeItem";
    static constexpr const char* OBSTACLE_WALLS_LAYER = "ObstacleHomeEnvironment";

    /// After a drop: to the free position nearest to where it is.
    virtual void PlaceToAvailablePosition();
    /// After a spawn: to the free position nearest to the target.
    virtual void PlaceToAvailablePositionAt(Vec2 target);
    /// Where a drop would take it. Changes nothing.
    Vec2 GetAvailablePlacementPos() const { return GetAvailablePos(GetTransform().Position().XY()); }

    bool IsGliding() const;
    /// Ends a glide where it is, without OnPlacementFinished.
    void StopPlacement(bool disableFuturePlacements);
    Vec2 GetObstacleSize() const;

    engine::Event<Vec2> OnPlacementStarted; // with the destination
    engine::Event<> OnPlacementFinished;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    virtual Vec2 GetAvailablePos(Vec2 position) const = 0;
    void PerformPlacement(Vec2 to);

    /// Runs one rule of FreePlaceSearch among the obstacles near the position.
    using Rule = std::function<Vec2(const FreePlaceSearch&)>;
    Vec2 SearchNear(Vec2 position, const Rule& rule) const;

private:
    static constexpr float DEFAULT_PLACEMENT_DURATION = 0.2f;

    std::vector<FreePlaceSearch::Obstacle> FindObstacles(Vec2 position, float reach) const;

    engine::Ref<ObstacleColliderBase> selfObstacle; // its footprint
    engine::Ref<OrderController> orderController;
    float placementDuration = DEFAULT_PLACEMENT_DURATION;
    bool disablePlacement = false;
    int tweenId = -1;
};

} // namespace VidorudIvode::HomeCustomization
