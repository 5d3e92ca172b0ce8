/*
 * Decides where on the floor an item comes to rest and starts its move there. A target first
 * becomes a free spot, through the grid or else by avoiding obstacles; it is then clamped to the
 * room and, if the item would be hidden there, replaced by the nearest free place in view. The
 * result goes into placePos, which must be set before StartAction. The static methods rearrange
 * items that already lie on the floor, each through the item's own PlacementSelf, and leave alone
 * those that are in a container, dragged or still on their way.
 */
#include "game/placement/placements/PlacementSelf.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/core/TransformExtensions.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/AtRest.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/MakingRoom.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "game/placement/floor/FloorView.h"
#include "game/placement/floor/GridGround.h"
#include "game/placement/floor/GroundHeightManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float kWithoutEdges = 0.99f; // ignore obstacles that only touch the edge
// With a stride of 0.5 this makes about 57 places per row.
constexpr float kReach = 14;           // to either side, in the search for a place in view
constexpr float kStride = 0.5f;        // between the places that it tries
constexpr float kOutside = 3;          // above the floor, where nothing rests

// Colliders on the obstacle layer that have no ObstacleColliderBase are left out.
std::vector<ObstacleColliderBase*> ObstaclesAt(Vec2 center, Vec2 size)
{
    std::vector<engine::Collider*> colliders;
    engine::Physics::OverlapBox(colliders, center, size, 0, engine::Layers::Mask({"Obstacle"}));
    std::vector<ObstacleColliderBase*> found;
    for (const engine::Collider* collider : colliders)
        if (auto* obstacle = collider->Get<ObstacleColliderBase>())
            found.push_back(obstacle);
    return found;
}

/// False in scenes without a room, such as the workbench.
bool CanSeeFloor() { return engine::Camera::Main() && ScrollController::Instance() && GroundHeightManager::Instance(); }

bool IsAtRest(const ItemDraggable& item)
{
    return !item.IsInsideContainer() && !item.IsDragging() && !item.PlacementTargetPos;
}

// The boxes are relative to the item's position, so they can be tested at a place where the person
// does not stand yet. Two opposite corners suffice, as both rectangles are upright. Needs a main
// camera.
bool IsOnScreen(const ItemDraggable& person, Vec2 at)
{
    engine::Rect box = AtRest::BoxOnFloor(person);
    for (const engine::Rect& child : AtRest::ChildrenOnArm(person))
        box.Include(child);
    const engine::Rect screen = engine::Camera::Main()->View();
    return screen.Contains(at + box.min) && screen.Contains(at + box.max);
}

} // namespace

const BoxColliderBase& PlacementSelf::GetGroundCollider(const ItemDraggable& item) const
{
    return *item.GetGroundCollider();
}

float PlacementSelf::GetGroundOffset(Vec2 atPos) const
{
    const GroundHeightManager* ground = GroundHeightManager::Instance();
    // Without a height manager there is no upper limit: the largest float leaves y unchanged in
    // ApplyGroundOffset.
    return ground ? ground->GetHeightAtPos(atPos.x) : std::numeric_limits<float>::max();
}

Vec2 PlacementSelf::ApplyGroundOffset(Vec2 pos) const { return {pos.x, std::min(pos.y, GetGroundOffset(pos))}; }

void PlacementSelf::PlaceToAvailablePosition(ItemDraggable& item, Vec2 target)
{
    if (const GridGround* grid = GridGround::Instance()) {
        placePos = grid->FindPlacement(target, GetGroundCollider(item).GetWidth(true));
    } else {
        // Without a grid, the obstacles that the item's controller has collected decide whether
        // the target must be changed.
        const bool isBlocked = !item.GetInteractionsController()->ObstacleColliders.empty();
        const Vec2 pos = isBlocked ? ApplyObstacleOffset(item, target) : target;
        placePos = {pos.x, std::min(pos.y, GetGroundOffset(target))};
    }
    // Clamping comes first so that the search for a visible place starts inside the room. Only
    // avatars are kept apart from others, and only while room is being made.
    placePos = FindInView(item, WithinRoom(item, placePos), item.IsAvatar() && MakingRoom::IsGoingOn());
    StartAction(item);
}

Vec2 PlacementSelf::WithinRoom(Vec2 pos)
{
    if (const ScrollController* scroll = ScrollController::Instance())
        pos.y = std::max(scroll->MinScreenYBound(), std::min(pos.y, scroll->MaxScreenYBound()));
    if (AreaBoundsManager* area = AreaBoundsManager::Instance())
        pos.x = area->ClampWithinAreaBounds(pos.x);
    return pos;
}

Vec2 PlacementSelf::WithinRoom(const ItemBase& item, Vec2 pos)
{
    pos = WithinRoom(pos);
    AreaBoundsManager* area = AreaBoundsManager::Instance();
    if (!area)
        return pos;
    const Vec2 sides = area->AreaBounds();
    // Each person's box is relative to the item. With sides at -10 and 10 and a person 2 to the
    // right of the item, x = 9 becomes 8, which puts the person at 10.
    for (const engine::Rect& person : AtRest::PeopleOn(item)) {
        const float aside = person.Center().x;
        pos.x = std::max(sides.x - aside, std::min(pos.x, sides.y - aside));
    }
    return pos;
}

Vec2 PlacementSelf::FindInView(const ItemDraggable& item, Vec2 pos, bool keepPeopleApart) const
{
    const auto people = keepPeopleApart ? FloorView::People::Apart : FloorView::People::Close;
    if (!CanSeeFloor())
        return pos;
    // A narrow view around the item is enough to check the place itself. The wide one is built
    // only if this check fails.
    FloorView nearby(pos.x, pos.x, GetFixedOrder());
    nearby.AddItems(item, people);
    if (nearby.Shows(item, pos))
        return pos;
    FloorView view(pos.x - kReach, pos.x + kReach, GetFixedOrder());
    view.AddItems(item, people);
    // If no place suits, the item stays where it was meant to go, even if it is hidden there.
    return FindFloor(item, pos, kReach, [&](Vec2 other) { return view.Shows(item, other); }).value_or(pos);
}

/// The nearest free place on the floor that suits.
template <class Suits>
std::optional<Vec2> PlacementSelf::FindFloor(const ItemDraggable& item, Vec2 pos, float reach, Suits suits) const
{
    // Needs a scroll controller for the lower edge and a ground height for the upper one; without
    // the latter, y would run up towards the largest float.
    std::vector<Vec2> others;
    const float bottom = ScrollController::Instance()->MinScreenYBound(), top = GetGroundOffset(pos);
    // Starts at the lowest row that is a whole number of strides below pos.y, so that pos itself
    // is among the candidates. With pos.y = 2.3 and bottom = 0, the rows are 0.3, 0.8 and so on up
    // to 2.3 and beyond.
    for (float y = pos.y - std::floor((pos.y - bottom) / kStride) * kStride; y <= top; y += kStride)
        for (float x = pos.x - reach; x <= pos.x + reach; x += kStride)
            others.push_back({x, y});
    // Sorted by distance, so that the first place to pass the tests is also the nearest.
    std::ranges::sort(others, {}, [pos](Vec2 other) { return (other - pos).LengthSquared(); });
    const auto found = std::ranges::find_if(others, [&](Vec2 other) {
        // A place that the clamp would move is outside the room and is rejected, not corrected: a
        // corrected one would not have been tested.
        return WithinRoom(*selfItem, other) == other && IsFree(item, other) && suits(other);
    });
    return found == others.end() ? std::nullopt : std::optional(*found);
}

std::vector<Ref<ItemDraggable>> PlacementSelf::FindHidden(const engine::Scene& scene)
{
    AreaBoundsManager* room = AreaBoundsManager::Instance();
    if (!room || !CanSeeFloor())
        return {};
    const Vec2 sides = room->AreaBounds();
    const FloorView furniture(sides.x, sides.y);
    std::vector<Ref<ItemDraggable>> hidden;
    // Only active root objects count, so an item that is parented to something else is not
    // reported.
    for (const engine::Object* root : scene.Roots())
        if (auto* item = root->IsActive() ? root->Get<ItemDraggable>() : nullptr; item && IsAtRest(*item)) {
            const Vec2 place = item->GetTransform().Position().XY();
            const float ground = GroundHeightManager::Instance()->GetHeightAtPos(place.x);
            // With the ground at 2, anything above 5 counts as outside. A place that WithinRoom
            // changes is beyond the room's limits.
            if (place.y > ground + kOutside || WithinRoom(place) != place || !furniture.Shows(*item, place))
                hidden.push_back(*item);
        }
    return hidden;
}

void PlacementSelf::PlaceInView(ItemDraggable& item)
{
    if (!item.GetActionOfType<PlacementSelf>() || !IsAtRest(item))
        return;
    const Vec2 place = WithinRoom(item, item.GetTransform().Position().XY()); // no flight from beyond the walls
    // Set directly, without a move, so that the placement below starts inside the room. Depth is
    // kept.
    TransformExtensions::SetPosition(item.GetTransform(), {place, item.GetTransform().Position().z});
    item.GetInteractionsController()->PlaceOnFloor(place);
}

void PlacementSelf::StepAside(ItemDraggable& item)
{
    auto* floor = item.GetActionOfType<PlacementSelf>();
    if (!floor || !IsAtRest(item))
        return;
    const Vec2 place = item.GetTransform().Position().XY();
    // If the item already stands well, FindInView returns its own place and MoveTo starts nothing.
    floor->MoveTo(item, floor->FindInView(item, place, true));
}

void PlacementSelf::LandAmongOthers(ItemDraggable& newcomer, Vec2 from, Vec2 to)
{
    constexpr Vec2 kGap{0, 0.5f}; // above and below: what is closer seems to stand on top of the other
    // The newcomer is put at its destination before the others look for places, as their views
    // must take it into account. It returns to its starting point only after they have chosen.
    TransformExtensions::SetPosition(newcomer.GetTransform(), {to, 0}); // where the others must see it
    newcomer.GetOrderController()->SetCorrectOrder(to);
    const engine::Rect box = AtRest::BoxOnFloor(newcomer);
    // Grows the landing box by 0.5 upwards and downwards but not sideways, so things side by side
    // may stand close together.
    const engine::Rect spot{to + box.min - kGap, to + box.max + kGap};
    for (const engine::Object* root : std::vector(newcomer.GetScene().Roots())) // a move may put contents down
        if (auto* item = root->IsActive() ? root->Get<ItemDraggable>() : nullptr; item && item != &newcomer)
            StepAsideFrom(spot, *item);
    TransformExtensions::SetPosition(newcomer.GetTransform(), {from, newcomer.GetTransform().Position().z});
    newcomer.GetInteractionsController()->PlaceOnFloor(to);
}

void PlacementSelf::StepAsideFrom(const engine::Rect& spot, ItemDraggable& item)
{
    const Vec2 place = item.GetTransform().Position().XY();
    const engine::Rect box = AtRest::BoxOnFloor(item);
    auto* floor = item.GetActionOfType<PlacementSelf>();
    // The boxes are relative to the item, so its place is added before the comparison. Items that
    // do not touch the spot stay where they are.
    if (!floor || !IsAtRest(item) || !spot.Intersects({place + box.min, place + box.max}))
        return;
    if (item.IsAvatar()) // something at their feet hides little of them
        return StepAside(item);
    FloorView view(place.x - kReach, place.x + kReach, floor->GetFixedOrder());
    view.AddItems(item, FloorView::People::Apart);
    // Only places wholly to the left or right will do, at any height. For a spot from 2 to 4 and a
    // box from -1 to 1, x must be below 1 or above 5.
    const auto isBeside = [&](Vec2 at) { return at.x + box.max.x < spot.min.x || at.x + box.min.x > spot.max.x; };
    const auto found =
        floor->FindFloor(item, place, kReach, [&](Vec2 at) { return isBeside(at) && view.Shows(item, at); });
    // Without a suitable place the item gets its present one, for which MoveTo starts no move.
    floor->MoveTo(item, found.value_or(place));
}

void PlacementSelf::StandApart(ItemDraggable& carrier, bool keepPeopleApart)
{
    constexpr float kFewSteps = 3;
    auto* floor = carrier.GetActionOfType<PlacementSelf>();
    if (!floor || !IsAtRest(carrier) || !CanSeeFloor())
        return;
    const Vec2 place = carrier.GetTransform().Position().XY();
    // The same place comes back both if they stand well and if the ordinary search finds nothing
    // better; either way they stay.
    if (floor->FindInView(carrier, place, keepPeopleApart) == place)
        return;
    FloorView view(place.x - kFewSteps, place.x + kFewSteps, floor->GetFixedOrder());
    view.AddItems(carrier, FloorView::People::Uncovered);
    const auto found = floor->FindFloor(carrier, place, kFewSteps, [&](Vec2 other) {
        // FindFloor searches a square, whose corners are farther away than the limit: 3 across and
        // 3 up is a distance of about 4.2. The distance test cuts it down to a circle.
        return Distance(other, place) <= kFewSteps && IsOnScreen(carrier, other) && view.Shows(carrier, other);
    });
    floor->MoveTo(carrier, found.value_or(place));
}

void PlacementSelf::MoveTo(ItemDraggable& item, Vec2 place)
{
    // Stored even if no move follows, so that GetPlacePos reports where the item stands.
    placePos = place;
    if (place == item.GetTransform().Position().XY())
        return;
    // The item is its own receiver here. The interaction is registered before the action starts.
    item.GetInteractionsController()->AddActiveInteraction({item, *this, item, nullptr});
    StartAction(item);
}

bool PlacementSelf::IsFree(const ItemDraggable& item, Vec2 pos) const
{
    const BoxColliderBase& ground = GetGroundCollider(item);
    // Where there is a grid, it alone decides; the ground height and the physics obstacles are not
    // consulted.
    if (const GridGround* grid = GridGround::Instance())
        return grid->CanPlaceAt(pos, ground.GetWidth(true));
    return pos.y <= GetGroundOffset(pos) && ObstaclesAt(pos, ground.GetSize(true) * kWithoutEdges).empty();
}

void PlacementSelf::StartAction(ItemBase& item)
{
    // Clamped before the base class takes over, so that GetPlacePos already returns the final
    // place when the move starts.
    placePos = WithinRoom(item, placePos);
    PlacementBase::StartAction(item);
}

// Obstacle avoidance

Vec2 PlacementSelf::ApplyObstacleOffset(ItemDraggable& item, Vec2 currentPos) const
{
    // Must not be empty, as both ways below read its first element; PlaceToAvailablePosition
    // checks this before the call.
    const Obstacles obstacles = item.GetInteractionsController()->ObstacleColliders;
    const BoxColliderBase& ground = GetGroundCollider(item);
    // Tries the nearest side of the first obstacle, unless the settings demand the front. If
    // another obstacle is in the way there, the item goes in front of them all.
    if (!GlobalParams::Params().alwaysPlaceInFront) {
        ObstacleColliderBase& first = *obstacles.front();
        const Vec2 beside = ApplyGroundOffset(first.GetClosestOutsidePosition(ground.GetBoxCollider(), currentPos));
        if (!AreThereOtherObstaclesInPos(beside, ground, first))
            return beside;
    }
    return ApplyGroundOffset(FindFrontPlacementAvailablePos(obstacles, ground));
}

bool PlacementSelf::AreThereOtherObstaclesInPos(Vec2 pos, const BoxColliderBase& ground,
                                                const ObstacleColliderBase& current) const
{
    // The ground collider may sit away from the item's origin, so the test box is centered on
    // where the collider would be, not on the item's position.
    const Vec2 feet = pos + ground.GetTransform().LocalPosition().XY() + ground.GetBoxCollider().Offset();
    return std::ranges::any_of(ObstaclesAt(feet, ground.GetSize(true) * kWithoutEdges),
                               [&](const ObstacleColliderBase* other) { return other != &current; });
}

Vec2 PlacementSelf::FindFrontPlacementAvailablePos(Obstacles obstacles, const BoxColliderBase& ground) const
{
    const Vec2 size = ground.GetSize(true);
    Vec2 candidate;
    // Each pass goes below the lowest known obstacle and adds those it meets there. With an item 1
    // high and a lowest point of 3, the first candidate is at y = 2.5; if an obstacle there
    // reaches down to 2, the next is at 1.5.
    for (int pass = 0; pass < MAX_OBSTACLE_SEARCH_DEPTH; ++pass) {
        const ObstacleColliderBase* front = obstacles.front().Get();
        for (const Ref<ObstacleColliderBase>& obstacle : obstacles)
            if (!obstacle->ExcludeFromFrontPlacement() && obstacle->GetLowestYPoint() < front->GetLowestYPoint())
                front = obstacle.Get();
        candidate = {GetTransform().Position().x, front->GetLowestYPoint() - size.y / 2};

        const size_t known = obstacles.size();
        // Added only once, so that the size grows only if an unknown obstacle is met. An unchanged
        // size therefore ends the search.
        for (ObstacleColliderBase* other : ObstaclesAt(candidate, size * kWithoutEdges))
            engine::AddOnce(obstacles, other);
        if (obstacles.size() == known)
            return candidate;
    }
    // Reached only if every pass met something new. The last candidate is used all the same.
    engine::LogError("Max search depth reached while trying to place: {} | Colliders: {}", selfItem->Name(),
                     obstacles.size());
    return candidate;
}

// PlacementSelfWithDepth

void PlacementSelfWithDepth::Fields(engine::FieldVisitor& f)
{
    PlacementSelf::Fields(f);
    f("customGroundCollider", customGroundCollider);
}

void PlacementSelfWithDepth::Started()
{
    // The order is set now and again after each placement, in case placing the item has changed
    // it.
    selfItem->OnItemPlaced.Add(this, &PlacementSelfWithDepth::PutBehind);
    selfItem->GetOrderController()->SetSortingOrder(kOrder);
}

void PlacementSelfWithDepth::PutBehind(PlacementReactionData&)
{
    selfItem->GetOrderController()->SetSortingOrder(kOrder);
}

float PlacementSelfWithDepth::GetGroundOffset(Vec2 atPos) const
{
    // Lowers the limit by the height of the ground collider: with the ground at 3 and a collider 1
    // high, the item may stand no higher than 2.
    return PlacementSelf::GetGroundOffset(atPos) - customGroundCollider->GetSize(false).y;
}

bool PlacementSelfWithDepth::IsFree(const ItemDraggable& item, Vec2 pos) const
{
    const GridGround* grid = GridGround::Instance();
    if (!grid)
        return PlacementSelf::IsFree(item, pos);
    const BoundsCollider& bounds = *item.GetBoundsCollider();
    // The place counts as free if the grid search returns it unchanged.
    return grid->FindPlacementWithHeight(pos, bounds.GetWidth(false), bounds.GetHalfHeight(false)) == pos;
}

void PlacementSelfWithDepth::PlaceToAvailablePosition(ItemDraggable& item, Vec2 target)
{
    // The grid search uses the width and half height of the item's bounds instead of its ground
    // collider, so the free space must span several rows. The base method, which checks the width
    // alone, is bypassed.
    if (const GridGround* grid = GridGround::Instance()) {
        const BoundsCollider& bounds = *item.GetBoundsCollider();
        const Vec2 free = grid->FindPlacementWithHeight(target, bounds.GetWidth(false), bounds.GetHalfHeight(false));
        placePos = FindInView(item, WithinRoom(item, free));
        return StartAction(item);
    }
    // The base method reads the controller's obstacle list, so whatever overlaps the separate
    // ground collider must be added to it before the call.
    for (ObstacleColliderBase* obstacle :
         ObstaclesAt(customGroundCollider->GetCenterPos(), customGroundCollider->GetSize(false)))
        item.GetInteractionsController()->AddObstacleCollider(*obstacle);
    PlacementSelf::PlaceToAvailablePosition(item, target);
}

} // namespace VidorudIvode
