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

    /// After a drop: to the free position nearest to where it is, but not behind other furniture.
    virtual void PlaceToAvailablePosition();
    /// After a tap in the catalogue: near the target, where it is seen and hides nothing. If that is further along the
    /// room, the view follows.
    virtual void PlaceToAvailablePositionAt(Vec2 target);
    /// At exactly that place, even if something is in the way.
    virtual void PlaceAt(Vec2 place) { PerformPlacement(place); }
    /// Whether it would stay there, and nothing hangs or lies in its place.
    virtual bool IsFree(Vec2 place) const;
    /// Scrolls there if it is out of view, or behind the catalogue.
    static void LetViewFollow(Vec2 place);
    /// Where a drop would take it. Changes nothing.
    Vec2 GetAvailablePlacementPos() const { return AvailablePosOrLast(GetTransform().Position().XY()); }
    /// False if nothing in view can hold it.
    bool HasPlaceNear(Vec2 position) const { return GetAvailablePos(position).has_value(); }
    /// For a tap: false if it would be hidden wherever it stands, or if nothing in view can hold it.
    bool HasPlaceForNew(Vec2 target) const;
    /// Furniture that stands in front covers most of it.
    bool IsHidden() const { return IsHiddenAt(GetTransform().Position().XY()); }

    bool IsGliding() const;
    /// Ends a glide where it is, without OnPlacementFinished.
    void StopPlacement(bool disableFuturePlacements);
    Vec2 GetObstacleSize() const;

    engine::Event<Vec2> OnPlacementStarted; // with the destination
    engine::Event<> OnPlacementFinished;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    virtual std::optional<Vec2> GetAvailablePos(Vec2 position) const = 0;
    /// The same; an item that finds no place stays where it rested last.
    Vec2 AvailablePosOrLast(Vec2 position) const;
    /// At which it can rest.
    virtual FreePlaceSearch::Heights GetHeights(float x) const = 0;
    /// For an item that would hide too much there, or be hidden. By default it has no others.
    virtual std::optional<FreePlaceSearch::Heights> GetOtherHeights(float /*x*/) const { return std::nullopt; }
    /// If so, whatever stands nearer the viewer is drawn in front of it.
    virtual bool StandsOnFloor() const { return false; }
    enum class Within { View, Room };
    /// Near the target, where it and its neighbours are seen best; elsewhere in the room only if too much would be
    /// hidden in view. Null if the room's fixtures leave no place.
    std::optional<Vec2> FindPlaceWhereSeen(Vec2 target, Within limits = Within::View) const;
    Vec2 WhereDroppedAt(Vec2 position) const;
    Vec2 WhereDropped() const { return WhereDroppedAt(GetTransform().Position().XY()); }
    void PerformPlacement(Vec2 to);
    /// The back edge of the floor.
    static float GroundAt(float x);
    FreePlaceSearch::Heights FloorHeights(float x) const;
    /// What the open catalogue leaves of the view.
    static engine::Rect RoomInView();

    /// Runs one rule of FreePlaceSearch among the obstacles near the position.
    using Rule = std::function<std::optional<Vec2>(const FreePlaceSearch&)>;
    std::optional<Vec2> SearchNear(Vec2 position, const Rule& rule) const;
    FreePlaceSearch SearchAmong(std::span<const FreePlaceSearch::Obstacle> obstacles) const;

private:
    static constexpr float DEFAULT_PLACEMENT_DURATION = 0.2f;

    /// Null if more than that share of anything would be hidden.
    std::optional<Vec2> FindPlaceIn(const engine::Rect& part, Vec2 target, float mostHidden) const;
    std::vector<FreePlaceSearch::Obstacle> FindObstacles(Vec2 position, float reach) const;
    enum class Neighbours { All, Furniture };
    std::vector<FreePlaceSearch::Picture> FindNeighbours(const engine::Rect& part, Neighbours wanted) const;
    FreePlaceSearch::Picture OwnPicture() const;
    bool IsHiddenAt(Vec2 position) const;

    engine::Ref<ObstacleColliderBase> selfObstacle; // its footprint
    engine::Ref<OrderController> orderController;
    float placementDuration = DEFAULT_PLACEMENT_DURATION;
    bool disablePlacement = false;
    int tweenId = -1;
};

} // namespace VidorudIvode::HomeCustomization
