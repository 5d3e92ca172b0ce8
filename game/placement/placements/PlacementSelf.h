#pragma once

#include "game/items/colliders/ObstacleColliderBase.h"
#include "game/placement/PlacementBase.h"

#include <optional>
#include <vector>

namespace engine {
class Scene;
}

namespace VidorudIvode {

/// Places an item on the floor when no receiver takes it. Each item has its own. The item lands on a free spot of the
/// floor grid or, in a room without a grid, beside or in front of obstacles.
class PlacementSelf : public PlacementBase, public ISelfInvokeAction {
public:
    bool CanInteractWith(ItemBase&) const override { return false; }
    void StartAction(ItemBase& item) override;
    Vec2 GetPlacePos(ItemBase&) const override { return placePos; }

    /// Never ends where furniture, people or other items hide the item or keep it out of reach, if there is a better
    /// place nearby.
    virtual void PlaceToAvailablePosition(ItemDraggable& item, Vec2 target);
    /// The loose items that furniture hides, or that are outside the room.
    static std::vector<engine::Ref<ItemDraggable>> FindHidden(const engine::Scene& scene);
    /// Moves a loose item to the nearest place on the floor where it is seen.
    static void PlaceInView(ItemDraggable& item);
    /// The same for a gift or a person who has just arrived, beside what is there. Does nothing if they stand well.
    static void StepAside(ItemDraggable& item);
    /// Lets a new item fly to that place on the floor. Things that are there step aside: they neither catch the item
    /// nor turn it away.
    static void LandAmongOthers(ItemDraggable& newcomer, Vec2 from, Vec2 to);
    /// For whoever carries a child and stands too close to others: a few steps, within the camera's view, to where they
    /// cover nobody and nothing. If there is no such place, they stay.
    static void StandApart(ItemDraggable& carrier, bool keepPeopleApart);
    virtual const BoxColliderBase& GetGroundCollider(const ItemDraggable& item) const;
    /// The highest y at which the item can stand there.
    virtual float GetGroundOffset(Vec2 atPos) const;

protected:
    static Vec2 WithinRoom(Vec2 pos);
    /// The same, and where whoever is on the item is within the room, too: in a cart, behind it, or on an arm.
    static Vec2 WithinRoom(const ItemBase& item, Vec2 pos);
    /// Returns `pos` if the item is in view there, else the nearest free floor where it is.
    Vec2 FindInView(const ItemDraggable& item, Vec2 pos, bool keepPeopleApart = false) const;
    virtual bool IsFree(const ItemDraggable& item, Vec2 pos) const;
    /// Empty if the draw order follows from the item's place.
    virtual std::optional<int> GetFixedOrder() const { return {}; }

    Vec2 placePos;

private:
    template <class Suits>
    std::optional<Vec2> FindFloor(const ItemDraggable& item, Vec2 pos, float reach, Suits suits) const;
    static void StepAsideFrom(const engine::Rect& spot, ItemDraggable& item);
    void MoveTo(ItemDraggable& item, Vec2 place);

    using Obstacles = std::vector<engine::Ref<ObstacleColliderBase>>;
    static constexpr int MAX_OBSTACLE_SEARCH_DEPTH = 200;

    Vec2 ApplyGroundOffset(Vec2 pos) const;
    Vec2 ApplyObstacleOffset(ItemDraggable& item, Vec2 currentPos) const;
    Vec2 FindFrontPlacementAvailablePos(Obstacles obstacles, const BoxColliderBase& ground) const;
    bool AreThereOtherObstaclesInPos(Vec2 pos, const BoxColliderBase& ground,
                                     const ObstacleColliderBase& current) const;
};

/// For items that have a separate ground collider and always keep sorting order 0.
class PlacementSelfWithDepth final : public PlacementSelf {
public:
    void PlaceToAvailablePosition(ItemDraggable& item, Vec2 target) override;
    const BoxColliderBase& GetGroundCollider(const ItemDraggable&) const override { return *customGroundCollider; }
    float GetGroundOffset(Vec2 atPos) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    bool IsFree(const ItemDraggable& item, Vec2 pos) const override;
    std::optional<int> GetFixedOrder() const override { return kOrder; }
    void PutBehind(PlacementReactionData& reaction);

    static constexpr int kOrder = 0;

    engine::Ref<BoxColliderBase> customGroundCollider;
};

} // namespace VidorudIvode
